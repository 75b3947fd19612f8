-- The level at which a player had made their picks: what opens after it is offered to them beside those.
ALTER TABLE event_player ADD COLUMN picked_round INTEGER;
ALTER TABLE event_player ADD COLUMN picked_level INTEGER;
