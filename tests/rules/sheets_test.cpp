/*
 * Lets the parsers read sheets over real HTTP requests from a server that runs in a thread of the
 * fixture. Publish turns rows into the JSON of a feed and keeps it under "id/page"; the handler
 * sends it, and a parser turns it into the JSON text that the tests compare. The lottery test goes
 * one step further and draws from the parsed text. Sheets have to be published before they are
 * read, and a name that was not published answers 404.
 */
#include <chrono>
#include <cstdlib>
#include <ctime>
#include <map>
#include <thread>

#include <gtest/gtest.h>
#include <httplib.h>

#include "engine/assets/assets.h"
#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/records/json.h"
#include "rules/gacha/gacha_controller.h"
#include "rules/sheets/gacha_parser.h"
#include "rules/sheets/generic_parser.h"

namespace ambervine::rules {
namespace {

/// A service that publishes sheets.
class Sheets : public testing::Test {
 protected:
  Sheets() {
    server.Get(R"(/feeds/list/([^/]+)/(\d+)/public/values)",
               [this](const auto& asked, auto& reply) {
                 std::string name = asked.matches[1].str() + "/" + asked.matches[2].str();
                 // Without this parameter the reply stays empty, so the parsers have to ask for
                 // JSON.
                 if (asked.get_param_value("alt") != "json") return;
                 // Longer than the 0.3 seconds of Settings(), so the reader gives up first.
                 if (name == "silent/1")
                   std::this_thread::sleep_for(std::chrono::milliseconds(800));
                 // Asked before the next line, because sheets[name] adds an empty entry for a
                 // missing name.
                 reply.status = sheets.contains(name) ? 200 : 404;
                 reply.set_content(sheets[name], "application/json");
               });
    // Bound before the thread starts, so that the port is known to Settings(). The constructor
    // then waits for the server to run, so that no request comes too early.
    port = server.bind_to_any_port("127.0.0.1");
    thread = std::thread([this] { server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::yield();
  }
  ~Sheets() override {
    // Listening ends only through stop, so joining first would wait forever.
    server.stop();
    thread.join();
  }
  /// Rows of cells, by their columns' headers.
  void Publish(const std::string& name,
               const std::vector<std::vector<std::pair<std::string, std::string>>>& rows) {
    Value::List entries;
    for (const auto& row : rows) {
      Value entry;
      // Has no column prefix and must not turn up among the fields of a row.
      entry.Set("title", "a row");
      for (const auto& [column, text] : row) {
        Value cell;
        cell.Set("$t", text);
        entry.Set("gsx$" + column, cell);
      }
      entries.push_back(entry);
    }
    Value feed, reply;
    feed.Set("entry", entries);
    reply.Set("feed", feed);
    sheets[name] = ToJson(reply);
  }
  SheetSettings Settings() {
    return {.host = "http://127.0.0.1:" + std::to_string(port), .timeoutSeconds = 0.3};
  }
  std::string Read(const std::string& id) {
    return GenericParser(Settings()).ParseSheetToString(id, 1);
  }

  LogCapture log;
  std::map<std::string, std::string> sheets;
  httplib::Server server;
  int port = 0;
  std::thread thread;
};

TEST_F(Sheets, HeadersTellWhatCellsAre) {
  // Dates are read as local time, so the zone is fixed: 1580515200 is the first of February 2020
  // in UTC, which also shows that the day comes before the month.
  setenv("TZ", "UTC", 1);
  tzset();
  struct Case {
    const char *column, *text, *row;
  };
  // The part before the dash tells the type and the rest is the field's name. A number or date
  // that can't be read becomes null, while an empty list leaves its field out.
  for (const Case& one : std::initializer_list<Case>{
           {"int-a", "7 days", R"({"a":7})"},
           {"int-a", "seven", R"({"a":null})"},
           {"bool-a", "SÍ", R"({"a":true})"},
           {"bool-a", "Verdadero", R"({"a":true})"},
           {"bool-a", "", R"({"a":false})"},
           {"date-a", "01/02/2020 00:00:00", R"({"a":1580515200})"},
           {"date-a", "01/02/2020", R"({"a":null})"},
           {"float-a", "0.5", R"({"a":0.5})"},
           {"float-a", "?", R"({"a":null})"},
           {"list-a", " x , y", R"({"a":["x","y"]})"},
           {"list-a", "", R"({})"},
           {"listfloat-a", "1.5,b", R"({"a":[1.5,null]})"},
           {"listint-a", "1,2", R"({"a":[1.0,2.0]})"},
           {"matrixfloat-a", "[1,2],[3,4]", R"({"a":[[1.0,2.0],[3.0,4.0]]})"},
           {"ignorefield-a", "x", R"({})"},
           {"a", "5 $, ça", R"({"a":"5 _, _a"})"}}) {
    Publish("S/1", {{{"key-id", "K"}, {one.column, one.text}}});
    std::string row(one.row);
    // The key column adds an id to the expected row: {"a":7} becomes {"id":"K","a":7}, and an
    // empty row takes no comma.
    row.insert(1, row == "{}" ? R"("id":"K")" : R"("id":"K",)");
    EXPECT_EQ(Read("S"), R"({"K":)" + row + "}") << one.column << " " << one.text;
  }
}

TEST_F(Sheets, RowsStandUnderTheirKeys) {
  // A key column wins over a name that comes before it. Without one the first text that isn't
  // empty is the key, here "Bo". Rows with numbers only share the empty key, and the last of them
  // stays.
  Publish("S/1", {{{"name", "Ana"}, {"key-id", "A"}},
                  {{"name", ""}, {"nick", "Bo"}, {"other", "x"}},
                  {{"int-n", "1"}},
                  {{"int-n", "2"}}});
  EXPECT_EQ(Read("S"), R"({"A":{"name":"Ana","id":"A"},"Bo":{"name":"","nick":"Bo","other":"x"},)"
                       R"("":{"n":2}})");
}

TEST_F(Sheets, ASheetMayHoldOthersButNotItself) {
  // A calc column names another sheet and its page, which is read into the field. A sheet that is
  // still being read comes back empty, otherwise these two would call each other without end.
  Publish("S/1", {{{"id", "a"}, {"calc-more", "T,2"}}, {{"id", "b"}, {"calc-more", "S,1"}}});
  Publish("T/2", {{{"id", "c"}, {"calc-back", "S,1"}}});
  EXPECT_EQ(Read("S"), R"({"a":{"id":"a","more":{"c":{"id":"c","back":{}}}},)"
                       R"("b":{"id":"b","more":{}}})");
}

TEST_F(Sheets, WhatCantBeHadIsEmpty) {
  sheets["silent/1"] = "{}";
  sheets["page/1"] = "<html>Log in</html>";
  sheets["odd/1"] = R"({"feed": {"entry": [5, {"gsx$a": 5}, {"gsx$b": null}]}})";
  for (const char* id : {"silent", "page", "unknown", "../../secret?x=", ""}) {
    // Noted anew for each id, so that one failed read has to log exactly one error.
    int errors = log.Count(LogLevel::Error);
    EXPECT_EQ(Read(id), "{}") << id;
    EXPECT_EQ(log.Count(LogLevel::Error), errors + 1) << id;
  }
  EXPECT_EQ(Read("odd"), R"({"":{"b":""}})");

  // Nobody has set a host.
  Assets assets("content");
  auto settings = LoadContent<SheetSettings>(assets, "settings/sheets");
  EXPECT_GT(settings.timeoutSeconds, 0);
  EXPECT_EQ(GenericParser(settings).ParseSheetToString("S", 1), "{}");
  EXPECT_EQ(GachaParser(settings).ParseExcelToJsonString("S"), R"({"categories":{},"gachas":{}})");
  // One warning from the generic parser and two from the lottery parser, which reads two pages.
  EXPECT_EQ(log.Count(LogLevel::Warning), 3);
}

TEST_F(Sheets, LotteriesAreReadyToDraw) {
  // The second page holds the categories and the first one the chests; rows with the same
  // roulettename become chests of one lottery.
  Publish("S/2", {{{"category", "PURSE"}, {"type", "R"}, {"json", "gold"}},
                  {{"category", "PURSE"}, {"type", "R"}, {"json", "wood"}}});
  // The prize called empty ends the list, so the third prize is not read. Chest B shows what
  // missing or unreadable cells become: weight 0, probability 1 where it is left out, and quantity
  // 0.
  Publish("S/1", {{{"roulettename", "G"},
                   {"name", "A"},
                   {"weight", "3"},
                   {"forcetotal", "9"},
                   {"forcetotalcolumns", "1,x"},
                   {"prize1", "PURSE"},
                   {"qty1", "2"},
                   {"forceqty1", "1-9"},
                   {"hightlight1", "Yes"},
                   {"prize2", "empty"},
                   {"prize3", "PURSE"}},
                  {{"roulettename", "G"},
                   {"name", "B"},
                   {"weight", "?"},
                   {"prize1", "PURSE"},
                   {"probability1", "0.5"}}});
  std::string text = GachaParser(Settings()).ParseExcelGachasStd("S", 7);
  EXPECT_EQ(text,
            R"({"categories":{"PURSE":[{"type":"R","json":"gold"},{"type":"R","json":"wood"}]},)"
            R"("gachas":{"G":[{"id":"A","weight":3,"force_total":9,"force_total_columns":[1,null],)"
            R"("prizes":[{"category":"PURSE","qty":2,"force_qty":"1-9","probability":1,)"
            R"("hightlight":true}]},{"id":"B","weight":0,"force_total":0,)"
            R"("force_total_columns":[null],"prizes":[{"category":"PURSE","qty":0,"force_qty":"",)"
            R"("probability":0.5,"hightlight":false}]}]}})");
  Random random(2);
  GachaController gachas(random);
  gachas.SetDefinition(text);
  // B has no weight, so A is drawn. Its first row gives two prizes, which share the forced total
  // of 9.
  std::vector<PrizeResult> prizes = gachas.Draw("G");
  ASSERT_EQ(prizes.size(), 2u);
  EXPECT_EQ(prizes[0].value + prizes[1].value, 9);

  // Chests are still read when the page of categories is missing.
  sheets.erase("S/2");
  EXPECT_TRUE(GachaParser(Settings())
                  .ParseExcelToJsonString("S")
                  .starts_with(R"({"categories":{},"gachas":{"G":)"));
}

}  // namespace
}  // namespace ambervine::rules
