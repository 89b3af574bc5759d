/*
 * Keeps players, their saves, named JSON records and past answers in SQL tables. AddPlayer and
 * BringBack both end in Add, which writes the row; they differ in where the number comes from, the
 * table or the id itself. StoreData, FindData and AllData share one table of values by owner and
 * name, and the owner need not be a player: clans are kept there under their own ids. What is read
 * back as JSON goes through ReadData, so damaged text counts as missing.
 */
#include "server/database.h"

#include <charconv>

#include "engine/base/log.h"
#include "engine/records/json.h"

namespace ambervine::server {

static constexpr int kFirstNumber = 100000;  // so that every id is long enough for the bucket

PlayerRow Database::Add(int number, const std::string& id, const std::string& device, int now) {
  // Number 7 becomes Chef7, or Chef7_ when that nick is taken; each round adds one more underscore
  // until no player has it.
  std::string nick = "Chef" + std::to_string(number);
  while (FindPlayerByNick(nick)) nick += '_';
  PlayerRow row{id, nick, device, now, now, 0};
  Statement(*this,
            "INSERT OR REPLACE INTO players (number, id, nick, device, first_session, "
            "last_session) VALUES "
            "(?, ?, ?, ?, ?, ?)")
      .Bind(number)
      .Bind(row.id)
      .Bind(row.nick)
      .Bind(device)
      .Bind(now)
      .Bind(now)
      .Step();
  return row;
}

PlayerRow Database::AddPlayer(const std::string& prefix, const std::string& device, int now) {
  Statement last(*this, "SELECT MAX(number) FROM players");
  last.Step();
  // One above the highest number in use, so 7 follows 6 and gives the prefix with 100007 behind
  // it.
  int number = last.Number(0) + 1;
  return Add(number, prefix + std::to_string(kFirstNumber + number), device, now);
}

std::optional<PlayerRow> Database::BringBack(const std::string& prefix, const std::string& id,
                                             int now) {
  int number = 0;
  // min keeps the start within an id that is shorter than the prefix; whether the prefix fits is
  // checked below.
  const char *start = id.data() + std::min(prefix.size(), id.size()), *end = id.data() + id.size();
  auto [last, error] = std::from_chars(start, end, number);
  // The digits must reach to the end: behind the prefix, 100007 is a number and 100007x is not.
  // One too large for an int fails too.
  bool isNumber = error == std::errc() && last == end;
  if (!id.starts_with(prefix) || !isNumber || number <= kFirstNumber) return std::nullopt;
  // Undoes the sum in AddPlayer, so 100007 gives number 7 again, and the default nick with it. The
  // device is unknown here and stays empty.
  return Add(number - kFirstNumber, id, "", now);
}

std::optional<PlayerRow> Database::FindPlayer(const std::string& id) {
  // The inner query takes the newest time of all his saves; without saves MAX gives NULL, and
  // saveTime is 0.
  Statement found(*this,
                  "SELECT id, nick, device, first_session, last_session, "
                  "(SELECT MAX(time) FROM saves WHERE player = id) FROM players WHERE id = ?");
  if (!found.Bind(id).Step()) return std::nullopt;
  return PlayerRow{found.Text(0),   found.Text(1),   found.Text(2),
                   found.Number(3), found.Number(4), found.Number(5)};
}

std::string Database::LastPlayerWithSave() {
  Statement found(*this,
                  "SELECT id FROM players WHERE id IN (SELECT player FROM saves) "
                  "ORDER BY last_session DESC LIMIT 1");
  return found.Step() ? found.Text(0) : "";
}

std::optional<PlayerRow> Database::FindPlayerByNick(const std::string& nick) {
  Statement found(*this, "SELECT id FROM players WHERE nick = ?");
  return found.Bind(nick).Step() ? FindPlayer(found.Text(0)) : std::nullopt;
}

std::vector<std::string> Database::PlayerIds() {
  Statement found(*this, "SELECT id FROM players ORDER BY number");
  std::vector<std::string> ids;
  while (found.Step()) ids.push_back(found.Text(0));
  return ids;
}

void Database::SetNick(const std::string& playerId, const std::string& nick) {
  Statement(*this, "UPDATE players SET nick = ? WHERE id = ?").Bind(nick).Bind(playerId).Step();
}

void Database::SetFirstSession(const std::string& playerId, int time) {
  Statement(*this, "UPDATE players SET first_session = ? WHERE id = ?")
      .Bind(time)
      .Bind(playerId)
      .Step();
}

void Database::SetLastSession(const std::string& playerId, int now) {
  Statement(*this, "UPDATE players SET last_session = ? WHERE id = ?")
      .Bind(now)
      .Bind(playerId)
      .Step();
}

void Database::StoreSave(const std::string& playerId, const std::string& name,
                         const std::string& body, int time) {
  Statement(*this, "INSERT OR REPLACE INTO saves (player, name, body, time) VALUES (?, ?, ?, ?)")
      .Bind(playerId)
      .Bind(name)
      .Bind(body)
      .Bind(time)
      .Step();
}

std::optional<std::string> Database::FindSave(const std::string& playerId,
                                              const std::string& name) {
  Statement found(*this, "SELECT body FROM saves WHERE player = ? AND name = ?");
  if (!found.Bind(playerId).Bind(name).Step()) return std::nullopt;
  return found.Text(0);
}

/// None for a damaged one: better without it than locked out.
static Value ReadData(const std::string& text, const std::string& owner, const std::string& name) {
  try {
    return FromJson<Value>(text);
  } catch (const JsonError& error) {
    Log::Error("The server's " + name + " of " + owner + " are damaged: " + error.what());
    // Callers can't tell this from a record that was never stored; only the log does.
    return {};
  }
}

Value Database::FindData(const std::string& playerId, const std::string& name) {
  Statement found(*this, "SELECT value FROM player_data WHERE player = ? AND name = ?");
  if (!found.Bind(playerId).Bind(name).Step()) return {};
  return ReadData(found.Text(0), playerId, name);
}

Value Database::AllData(const std::string& name) {
  Statement found(*this, "SELECT player, value FROM player_data WHERE name = ? ORDER BY player");
  found.Bind(name);
  Value::Object all;
  while (found.Step()) {
    Value value = ReadData(found.Text(1), found.Text(0), name);
    // Leaves out None, which StoreClan stores for a clan without members.
    if (!value.IsNone()) all.push_back({found.Text(0), std::move(value)});
  }
  return all;
}

void Database::StoreData(const std::string& playerId, const std::string& name, const Value& value) {
  // Counts every call, even one that stores the same value again.
  ++_changes;
  Statement(*this, "INSERT OR REPLACE INTO player_data (player, name, value) VALUES (?, ?, ?)")
      .Bind(playerId)
      .Bind(name)
      .Bind(ToJson(value))
      .Step();
}

void Database::KeepAnswer(const std::string& playerId, const std::string& requestId,
                          const Value& answer) {
  constexpr int most = 200;
  Statement(*this, "INSERT OR REPLACE INTO answers (player, request, answer) VALUES (?, ?, ?)")
      .Bind(playerId)
      .Bind(requestId)
      .Bind(ToJson(answer))
      .Step();
  // OFFSET 200 finds the player's 201st answer from the highest number down, and it goes with all
  // below it. With 200 or fewer the inner query gives NULL, the comparison holds for no row, and
  // nothing is deleted.
  Statement(*this,
            "DELETE FROM answers WHERE player = ? AND number <= (SELECT number FROM answers WHERE "
            "player = ? ORDER BY number DESC LIMIT 1 OFFSET ?)")
      .Bind(playerId)
      .Bind(playerId)
      .Bind(most)
      .Step();
}

std::optional<Value> Database::FindAnswer(const std::string& playerId,
                                          const std::string& requestId) {
  Statement found(*this, "SELECT answer FROM answers WHERE player = ? AND request = ?");
  if (!found.Bind(playerId).Bind(requestId).Step()) return std::nullopt;
  Value answer = ReadData(found.Text(0), playerId, "answer");
  // A damaged answer counts as none, and so does one that was kept as None.
  return answer.IsNone() ? std::nullopt : std::optional(std::move(answer));
}

}  // namespace ambervine::server
