/*
 * Ranks the players by their elo, for login as well as for the route that refreshes the ranking.
 * The list is built anew from the database each time, with nothing kept between requests, so the
 * work grows with the number of players.
 */
#include "server/rankings.h"

#include <algorithm>

#include "server/database.h"
#include "server/routes.h"

namespace ambervine::server {

std::int64_t EloOf(Call& call, const std::string& playerId) {
  return call.database.FindData(playerId, "elo").AsInt();
}

namespace {

/// All players by their elo; of equal ones, he who came first.
Value EloRanking(Call& call) {
  Value::List rows;
  for (const std::string& id : call.database.PlayerIds()) {
    auto player = call.database.FindPlayer(id);
    Value row;
    row.Set("id_user", id);
    row.Set("nick", player ? player->nick : "");
    row.Set("ranking_score", EloOf(call, id));
    rows.push_back(std::move(row));
  }
  auto score = [](const Value& row) { return row["ranking_score"].AsInt(); };
  // The order of PlayerIds decides between equals: scores of 10, 30 and 30 put the second player
  // first, the third next and the first last.
  std::ranges::stable_sort(rows, std::ranges::greater(), score);
  auto own = std::ranges::find(rows, Value(call.playerId),
                               [](const Value& row) { return row["id_user"]; });
  Value ranking;
  // Counted from 1, and reckoned while `rows` is still here, since `own` points into it and it is
  // moved away below. A player who isn't listed gets the place after the last.
  ranking.Set("position", own - rows.begin() + 1);
  ranking.Set("score", EloOf(call, call.playerId));
  ranking.Set("ranking", std::move(rows));
  return ranking;
}

Value RefreshRanking(Call& call) {
  Value reply = Ok();
  reply.Set("rankingData", RankingData(call));
  return reply;
}

}  // namespace

Value RankingData(Call& call) {
  Value rankings, data;
  rankings.Set("ELO", EloRanking(call));
  data.Set("rankings", std::move(rankings));
  return data;
}

const AddRoutes rankingRoutes{{"User/RefreshRanking", RefreshRanking}};

}  // namespace ambervine::server
