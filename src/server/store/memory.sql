-- What a progress says about its player, so that it needn't be read whole for each list with their name. It lies in memory only,
-- follows the transactions of the store, and is forgotten whenever that from which it was read has changed.
CREATE TEMP TABLE known_player (
  player_id TEXT PRIMARY KEY,
  user_id INTEGER,
  name TEXT,
  avatar INTEGER,
  language TEXT,
  level INTEGER,
  -- The levels won in the week that ends at a moment.
  weekly_levels INTEGER,
  week_ends
) WITHOUT ROWID;

CREATE TEMP TRIGGER account_changes AFTER UPDATE ON account BEGIN
  DELETE FROM known_player WHERE player_id IN (OLD.player_id, NEW.player_id);
END;

CREATE TEMP TRIGGER account_goes AFTER DELETE ON account BEGIN
  DELETE FROM known_player WHERE player_id = OLD.player_id;
END;

CREATE TEMP TRIGGER user_comes AFTER INSERT ON user BEGIN
  DELETE FROM known_player WHERE player_id = (SELECT player_id FROM account WHERE id = NEW.account_id);
END;

CREATE TEMP TRIGGER user_moves AFTER UPDATE OF account_id ON user BEGIN
  DELETE FROM known_player WHERE player_id IN (SELECT player_id FROM account WHERE id IN (OLD.account_id, NEW.account_id));
END;

CREATE TEMP TRIGGER user_goes AFTER DELETE ON user BEGIN
  DELETE FROM known_player WHERE player_id = (SELECT player_id FROM account WHERE id = OLD.account_id);
END;
