-- A player's days of play are the same on all their devices. They count from the first that they have had.
UPDATE user SET first_seen = (SELECT MIN(first_seen) FROM user other WHERE other.account_id = user.account_id);
