-- A late report counts only if its level was played after that.
ALTER TABLE event_entry ADD COLUMN joined_at INTEGER NOT NULL DEFAULT 0;
UPDATE event_entry SET joined_at = CASE WHEN score = 0 THEN scored_at ELSE (SELECT starts FROM event_round WHERE id = round_id) END;

-- What was kept while the clock was ahead must not hide all that is older.
CREATE INDEX kept_reply_by_age ON kept_reply (at);

CREATE INDEX club_request_by_club ON club_request (club_id);

ALTER TABLE account ADD COLUMN shared TEXT;
