-- A round is the time in which one set of events is played. Its id is also that of each edition in it.
CREATE TABLE event_round (
  id INTEGER PRIMARY KEY,
  number INTEGER NOT NULL,
  starts INTEGER NOT NULL,
  last_call INTEGER NOT NULL,
  ends INTEGER NOT NULL,
  next INTEGER NOT NULL
);

-- An edition keeps the plan with which it began, whatever becomes of the calendar.
CREATE TABLE event_edition (
  round_id INTEGER NOT NULL REFERENCES event_round (id),
  type INTEGER NOT NULL,
  plan TEXT NOT NULL,
  PRIMARY KEY (round_id, type)
);

CREATE TABLE event_player (
  device_id TEXT PRIMARY KEY,
  level INTEGER NOT NULL,
  round_id INTEGER REFERENCES event_round (id)
);

-- The level at which a player was first seen on each of the last days.
CREATE TABLE event_day (
  device_id TEXT NOT NULL,
  day INTEGER NOT NULL,
  level INTEGER NOT NULL,
  PRIMARY KEY (device_id, day)
);

CREATE TABLE event_heat (
  id INTEGER PRIMARY KEY,
  round_id INTEGER NOT NULL REFERENCES event_round (id),
  type INTEGER NOT NULL,
  began INTEGER NOT NULL,
  levels_a_day INTEGER NOT NULL
);

CREATE INDEX event_heat_by_edition ON event_heat (round_id, type);

CREATE TABLE event_seat (
  heat_id INTEGER NOT NULL REFERENCES event_heat (id),
  device_id TEXT NOT NULL,
  score INTEGER NOT NULL,
  scored_at INTEGER NOT NULL,
  state TEXT NOT NULL,
  PRIMARY KEY (heat_id, device_id)
);

CREATE TABLE event_entry (
  round_id INTEGER NOT NULL REFERENCES event_round (id),
  type INTEGER NOT NULL,
  device_id TEXT NOT NULL,
  joined INTEGER NOT NULL,
  closed INTEGER NOT NULL,
  score INTEGER NOT NULL,
  scored_at INTEGER NOT NULL,
  ends INTEGER NOT NULL,
  rewind INTEGER NOT NULL,
  heat_id INTEGER REFERENCES event_heat (id),
  reward_id INTEGER NOT NULL,
  state TEXT NOT NULL,
  PRIMARY KEY (device_id, round_id, type)
);
