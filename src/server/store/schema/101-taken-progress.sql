-- The stamps that an account's progress has had. One that is missing between them was given out by a store that was then put back.
CREATE TABLE former_stamp (
  account_id INTEGER NOT NULL,
  stamp INTEGER NOT NULL,
  PRIMARY KEY (account_id, stamp)
) WITHOUT ROWID;

INSERT INTO former_stamp SELECT id, stamp FROM account WHERE progress IS NOT NULL;

-- The name that the installation which has sent it gave to an account's progress; null from an older game.
ALTER TABLE account ADD COLUMN upload_id TEXT;

-- The last progress that was taken from each installation, once another one's has taken its place in the account.
CREATE TABLE taken_progress (
  device_id TEXT PRIMARY KEY,
  upload_id TEXT NOT NULL,
  stamp INTEGER NOT NULL,
  progress TEXT NOT NULL
);
