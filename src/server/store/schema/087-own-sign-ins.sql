-- Each device has its own sign-ins, and an outside id leads to the account of the devices that are signed in with it.
-- The columns of the same names in "account" are no longer used.
ALTER TABLE user ADD COLUMN facebook_id TEXT;
ALTER TABLE user ADD COLUMN apple_id TEXT;
CREATE INDEX user_by_facebook ON user (facebook_id);
CREATE INDEX user_by_apple ON user (apple_id);

UPDATE user SET (facebook_id, apple_id) = (SELECT facebook_id, apple_id FROM account WHERE id = account_id);
