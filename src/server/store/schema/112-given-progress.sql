-- The progress that an installation has last got from another one, should it be killed before it has written that down.
CREATE TABLE given_progress (
  device_id TEXT PRIMARY KEY,
  stamp INTEGER NOT NULL,
  progress TEXT NOT NULL
);
