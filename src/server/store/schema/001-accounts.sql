-- An account holds one progress and has one or more users; a user is one device.
CREATE TABLE account (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  progress TEXT,
  stamp INTEGER NOT NULL DEFAULT 0,
  last_device TEXT,
  facebook_id TEXT UNIQUE,
  apple_id TEXT UNIQUE,
  is_tester INTEGER NOT NULL DEFAULT 0,
  rtba INTEGER NOT NULL DEFAULT 1
);

CREATE TABLE user (
  user_id INTEGER PRIMARY KEY AUTOINCREMENT,
  device_id TEXT NOT NULL UNIQUE,
  account_id INTEGER NOT NULL REFERENCES account (id),
  cohort INTEGER NOT NULL DEFAULT 0,
  first_seen INTEGER NOT NULL,
  has_beginner_events INTEGER NOT NULL DEFAULT 1,
  logs INTEGER,
  -- The status that "getUserData" answers in place of the usual one, until the upload that it asks for has come.
  ordered_status INTEGER,
  push_token TEXT,
  advertising_id TEXT
);

CREATE INDEX user_by_account ON user (account_id);

-- A device that tried to link an id which another account holds. Only its forced upload may then join that account.
CREATE TABLE pending_link (
  device_id TEXT NOT NULL,
  provider TEXT NOT NULL,
  external_id TEXT NOT NULL,
  PRIMARY KEY (device_id, provider)
);
