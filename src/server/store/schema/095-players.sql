-- Whatever the server keeps for a player belongs to their account, on whichever device they play: every column "player_id"
-- holds that of an account. It is never shown to anybody. A device that has no account yet is a player by its own id.
ALTER TABLE account ADD COLUMN player_id TEXT;

UPDATE account SET player_id = COALESCE(
  (SELECT device_id FROM user WHERE account_id = account.id AND device_id = account.last_device),
  (SELECT device_id FROM user WHERE account_id = account.id ORDER BY user_id LIMIT 1));

CREATE UNIQUE INDEX account_by_player ON account (player_id);

ALTER TABLE daily_luck RENAME COLUMN device_id TO player_id;
ALTER TABLE event_day RENAME COLUMN device_id TO player_id;
ALTER TABLE event_entry RENAME COLUMN device_id TO player_id;
ALTER TABLE event_player RENAME COLUMN device_id TO player_id;
ALTER TABLE event_seat RENAME COLUMN device_id TO player_id;
ALTER TABLE generator RENAME COLUMN device_id TO player_id;
ALTER TABLE inbox_message RENAME COLUMN device_id TO player_id;
ALTER TABLE kept_reply RENAME COLUMN device_id TO player_id;
ALTER TABLE room_rating RENAME COLUMN device_id TO player_id;

-- Who was two players before is still known by both ids, and shown under the first.
ALTER TABLE public_id RENAME TO former_public_id;
CREATE TABLE public_id (
  public_id TEXT PRIMARY KEY,
  player_id TEXT NOT NULL
);
CREATE INDEX public_id_by_player ON public_id (player_id);
INSERT INTO public_id SELECT public_id, device_id FROM former_public_id ORDER BY rowid;
DROP TABLE former_public_id;

-- The devices that have played as somebody of their own although they share an account. They become one at the next start.
CREATE TABLE former_player (
  former_id TEXT PRIMARY KEY,
  account_id INTEGER NOT NULL
);
INSERT INTO former_player SELECT device_id, account_id FROM user JOIN account ON account.id = account_id WHERE device_id <> player_id;
