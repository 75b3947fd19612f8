-- A club's part in one edition of a club event. The shares are the levels expected of its neighbours and of its players.
CREATE TABLE club_run (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    round_id INTEGER NOT NULL REFERENCES event_round (id),
    type INTEGER NOT NULL,
    club_id INTEGER NOT NULL REFERENCES club (id) ON DELETE CASCADE,
    neighbours_share INTEGER NOT NULL,
    players_share INTEGER NOT NULL,
    league_id INTEGER REFERENCES club_league (id),
    UNIQUE (club_id, round_id, type)
);

-- What somebody has brought stays with the club when they leave it.
CREATE TABLE club_score (
    run_id INTEGER NOT NULL REFERENCES club_run (id) ON DELETE CASCADE,
    member_id TEXT NOT NULL,
    score INTEGER NOT NULL,
    PRIMARY KEY (run_id, member_id)
);

-- The clubs that compete in a challenge. The shares are those of the club for which it was made.
CREATE TABLE club_league (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    round_id INTEGER NOT NULL REFERENCES event_round (id),
    began INTEGER NOT NULL,
    neighbours_share INTEGER NOT NULL,
    players_share INTEGER NOT NULL
);
