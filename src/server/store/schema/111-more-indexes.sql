-- Everybody waits while somebody's rows are looked for. So nothing that is asked for by a command is found by reading a whole table.
CREATE INDEX event_seat_by_player ON event_seat (player_id);
CREATE INDEX club_chat_by_author ON club_chat (author_id);
CREATE INDEX club_score_by_member ON club_score (member_id);
CREATE INDEX club_run_by_league ON club_run (league_id);
CREATE INDEX club_league_by_round ON club_league (round_id);
CREATE INDEX inbox_message_by_type ON inbox_message (type);
CREATE INDEX given_crystals_by_age ON given_crystals (at);

-- The town's own clubs, and how many players the others have, by which lists find the liveliest.
CREATE INDEX club_of_neighbours ON club (id) WHERE is_of_neighbours;
ALTER TABLE club ADD COLUMN players INTEGER NOT NULL DEFAULT 0;
UPDATE club SET players = (SELECT COUNT(*) FROM club_member JOIN account ON player_id = member_id WHERE club_id = club.id);
CREATE INDEX club_by_players ON club (players) WHERE NOT is_of_neighbours;

CREATE TRIGGER club_member_comes AFTER INSERT ON club_member BEGIN
  UPDATE club SET players = (SELECT COUNT(*) FROM club_member JOIN account ON player_id = member_id WHERE club_id = NEW.club_id)
  WHERE id = NEW.club_id;
END;

CREATE TRIGGER club_member_goes AFTER DELETE ON club_member BEGIN
  UPDATE club SET players = (SELECT COUNT(*) FROM club_member JOIN account ON player_id = member_id WHERE club_id = OLD.club_id)
  WHERE id = OLD.club_id;
END;

-- The sum and number of a room's ratings, by which everybody sees how it is liked.
CREATE TABLE room_score (
  room_id INTEGER PRIMARY KEY,
  stars INTEGER NOT NULL,
  players INTEGER NOT NULL
);
INSERT INTO room_score SELECT room_id, SUM(rating), COUNT(*) FROM room_rating GROUP BY room_id;

CREATE TRIGGER room_rating_comes AFTER INSERT ON room_rating BEGIN
  INSERT INTO room_score VALUES (NEW.room_id, NEW.rating, 1)
  ON CONFLICT DO UPDATE SET stars = stars + NEW.rating, players = players + 1;
END;

CREATE TRIGGER room_rating_changes AFTER UPDATE OF rating ON room_rating BEGIN
  UPDATE room_score SET stars = stars + NEW.rating - OLD.rating WHERE room_id = NEW.room_id;
END;

CREATE TRIGGER room_rating_goes AFTER DELETE ON room_rating BEGIN
  UPDATE room_score SET stars = stars - OLD.rating, players = players - 1 WHERE room_id = OLD.room_id;
END;
