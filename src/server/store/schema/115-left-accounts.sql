-- Whoever came to another account left their own one behind, with all its progress. No device leads there, and it is nobody's any more.
DELETE FROM account WHERE player_id IS NULL AND id NOT IN (SELECT account_id FROM user UNION SELECT account_id FROM former_player);
DELETE FROM former_stamp WHERE account_id NOT IN (SELECT id FROM account);
DELETE FROM offer_step WHERE account_id NOT IN (SELECT id FROM account);
