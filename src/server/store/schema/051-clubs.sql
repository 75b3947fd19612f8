-- People are named by a player's device id or a neighbour's id.
CREATE TABLE club (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  name TEXT NOT NULL,
  description TEXT NOT NULL,
  icon INTEGER NOT NULL,
  is_open INTEGER NOT NULL,
  min_level INTEGER NOT NULL,
  location TEXT NOT NULL,
  owner_id TEXT NOT NULL,
  is_of_neighbours INTEGER NOT NULL,
  -- How many neighbours have drifted into a player's club, and when the next one will.
  arrivals INTEGER NOT NULL DEFAULT 0,
  next_arrival INTEGER
);

CREATE TABLE club_member (
  member_id TEXT PRIMARY KEY,
  club_id INTEGER NOT NULL REFERENCES club (id) ON DELETE CASCADE,
  joined_at INTEGER NOT NULL
);

CREATE INDEX club_member_by_club ON club_member (club_id);

CREATE TABLE club_chat (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  club_id INTEGER NOT NULL REFERENCES club (id) ON DELETE CASCADE,
  author_id TEXT NOT NULL,
  at INTEGER NOT NULL,
  text TEXT NOT NULL
);

CREATE INDEX club_chat_by_club ON club_chat (club_id, id);

-- A player's latest request of each kind. It outlives their membership, so that changing clubs doesn't shorten the wait.
CREATE TABLE club_request (
  asker_id TEXT NOT NULL,
  kind TEXT NOT NULL,
  club_id INTEGER NOT NULL,
  asked_at INTEGER NOT NULL,
  PRIMARY KEY (asker_id, kind)
);

CREATE TABLE club_help (
  asker_id TEXT NOT NULL,
  kind TEXT NOT NULL,
  asked_at INTEGER NOT NULL,
  helper_id TEXT NOT NULL,
  at INTEGER NOT NULL,
  PRIMARY KEY (asker_id, kind, asked_at, helper_id)
);

CREATE INDEX club_help_by_helper ON club_help (helper_id, kind, at);
