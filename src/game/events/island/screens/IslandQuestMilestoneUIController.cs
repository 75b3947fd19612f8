/*
 * Draws the rafts with a selection of the racers, and plays the change from one quest state to the
 * next. initializeAvatarsAndPlatforms() shows a state at rest. showProgress() draws the previous
 * state, stands those who go on and those who have just dropped out on the old raft, and starts
 * playStep() to move them. Both first clear the view through destroyElements(), which also stops a
 * running step. The bubbles have to be set before a step in which somebody sinks.
 */
using Velmora.Game.Account.Avatars;
using Velmora.Game.Account.Social;
using Velmora.Game.App.Session;
using Velmora.Game.Core.Sound;
using Velmora.Game.Events.Flows;
using LeaderboardItem = Velmora.Game.Events.Island.GetIslandQuestEventCommand.LeaderboardItem;

namespace Velmora.Game.Events.Island.Screens;

/// <summary>
/// The rafts and those on them. It plays one step: who goes on jumps, who has dropped out sinks, and the raft behind breaks.
/// </summary>
public sealed class IslandQuestMilestoneUIController : Component
{
    private const float DEFAULT_WAVE_TIME = 3;
    private const float WAVE_DELAY_INCREMENT = 0.5f;
    private const float JUMP_ANIMATION_DURATION = 2;
    private const float JUMP_DURATION = 0.8f;
    private const float RANDOM_TIME_OFFSET = 0.1f;
    private const float DEFAULT_ADDITIONAL_TIME = 0.1f;
    private const float LANDING_DURATION_MULTIPLIER = 0.75f;
    private const int DEFAULT_AVATAR_OFFSET = 5;
    private const int DROWNED_AVATAR_OFFSET = 30;
    /// <summary>
    /// With the upper end left out, two or three sinking racers are shown. The raft's
    /// drownedContainers and the bubbles need an entry for each.
    /// </summary>
    private const int DROWNED_AVATAR_MIN_COUNT = 2;
    private const int DROWNED_AVATAR_MAX_COUNT_EXCLUSIVE = 4;
    private const float TIME_AFTER_BREAK = 3;
    private const float TIME_TO_SPLASH = 0.2f;

    /// <summary>
    /// Each avatar in here has a row: destroyElements() clears the rows and empties the list
    /// together. jump() and sink() rely on that.
    /// </summary>
    private readonly List<IslandQuestAvatarUIItem> _avatars = [];

    /// <summary>Lets the popup come in first.</summary>
    [Field] private float timeBeforeJump;

    [Field] private float timeBeforeBreakPlank = 0.2f;
    [Field] private float timeBeforeChangePlankSprite = 0.2f;

    /// <summary>From the start to the island.</summary>
    [Field] private List<IslandQuestPlankUIItem> _planks = [];

    [Field] private IslandQuestAvatarUIItem _avatarTemplate = null!;
    [Field] private Transform _avatarsContainer = null!;
    [Field] private SoundClip? _jumpSound;
    [Field] private SoundClip? _splashSound;
    [Field] private SoundClip? _breakSound;

    /// <summary>
    /// Kept so that destroyElements() can stop a step halfway.
    /// </summary>
    private Routine? _step;

    /// <summary>One for each who can sink at a time.</summary>
    public IReadOnlyList<SceneObject> bubbles { get; set; } = [];

    private static Chance chance => World.current.looks;

    public void initializeAvatarsAndPlatforms(IslandQuestData data)
    {
        // The rafts are drawn even if the platform lies outside the list; only the racers are then
        // left out.
        showPlanks(data);
        if (_planks.ElementAtOrDefault(data.platform) is { } plank)
            placeRacers(data.getActivePlayers(), plank);
    }

    /// <summary>Ends with the step, or when the view is switched off.</summary>
    public Task showProgress(IslandQuestData data, IslandQuestData previousData)
    {
        // Starts from the old state, so that the raft the racers leave is still whole when the
        // step begins.
        showPlanks(previousData);
        // A player who has dropped out does not reach the next raft, so the furthest row of the
        // leaderboard tells where the others jump. With the player lost on 2 and somebody on 3,
        // the target is raft 3.
        var reached = data.isPlayerLost() ? data.leaderboard.Max(static row => row.platform) : data.platform;
        if (_planks.ElementAtOrDefault(previousData.platform) is not { } current || _planks.ElementAtOrDefault(reached) is not { } target)
            return Task.CompletedTask;
        var participants = new GetIslandQuestEventCommand.LeaderboardItemComparer();
        // Only those lost since the previous state sink now. If A was lost before and A and B are
        // lost now, this leaves B.
        List<LeaderboardItem> dropped = [.. data.getLostPlayers().Except(previousData.getLostPlayers(), participants)];
        // Whoever has just dropped out was still active in the previous state, and would stand on
        // the raft twice if not taken out here.
        placeRacers([.. previousData.getActivePlayers().Except(dropped, participants)], current);
        // These rows come from the new data, where they are marked as lost; jump() and sink()
        // divide the avatars by that mark.
        place(dropped, current, chance.range(DROWNED_AVATAR_MIN_COUNT, DROWNED_AVATAR_MAX_COUNT_EXCLUSIVE), DROWNED_AVATAR_OFFSET);
        if (_avatars.Count == 0)
            return Task.CompletedTask;
        // The local keeps hold of this very step, because a later call puts another one into the
        // field.
        var step = _step = run(playStep(current, target));
        // Looks at the view as well, so that a flow waiting for the step is not held up when the
        // popup is switched off midway.
        return FlowWaits.until(() => !step.isRunning || !isActiveAndEnabled);
    }

    public void destroyElements()
    {
        // The step goes first, so that it cannot reach for avatars that are being destroyed.
        _step?.stop();
        foreach (var avatar in _avatars)
        {
            avatar.destroyItem();
            avatar.sceneObject.destroy();
        }
        _avatars.Clear();
        _planks.ForEach(static plank => plank.destroyView());
    }

    /// <summary>The rows that are shown of many: the player's own takes the first place.</summary>
    private static IEnumerable<LeaderboardItem> choose(List<LeaderboardItem> rows, int count) =>
        rows.Take(count).Select((row, slot) => slot == 0 ? rows.Find(static one => one.player) ?? row : row);

    /// <summary>
    /// Gives between 0 and 0.2 seconds, so a running total never goes back.
    /// </summary>
    private static float nextStagger() => DEFAULT_ADDITIONAL_TIME + chance.range(-RANDOM_TIME_OFFSET, RANDOM_TIME_OFFSET);

    private static IAvatarProvider pictureOf(LeaderboardItem row)
    {
        var services = GameSession.getServiceLocator();
        // The player's own id comes from the session's Facebook manager, and that of the others
        // from their row.
        var facebookId = row.player ? services.getService<IFacebookManager>().getFacebookAppScopedUserID() : row.fbId;
        return AvatarFactory.create(facebookId, services.getService<IIndexAvatarProvider>().getAvatar(row.avatarId));
    }

    private void showPlanks(IslandQuestData data)
    {
        destroyElements();
        // On platform 2, rafts 0 and 1 are drawn broken. The wave delay grows by half a second
        // with each raft, so that they do not rock in unison.
        foreach (var (index, plank) in _planks.Index())
        {
            (plank.delayToUpdateView, plank.isBroken) = (timeBeforeChangePlankSprite, index < data.platform);
            plank.updateView();
            plank.playWaveAnimation(DEFAULT_WAVE_TIME, index * WAVE_DELAY_INCREMENT);
        }
    }

    /// <summary>
    /// Each raft brings its own bounds for how many racers are shown on it.
    /// </summary>
    private void placeRacers(List<LeaderboardItem> rows, IslandQuestPlankUIItem plank) =>
        place(rows, plank, chance.range((int)plank.randomCountForPlank.X, (int)plank.randomCountForPlank.Y), DEFAULT_AVATAR_OFFSET);

    private void place(List<LeaderboardItem> rows, IslandQuestPlankUIItem plank, int count, int spread)
    {
        // With fewer rows than count, all of them are placed. The slot also picks the container on
        // the raft, which needs one for each.
        foreach (var (slot, row) in choose(rows, count).Index())
        {
            var avatar = _avatarTemplate.copy(_avatarsContainer);
            avatar.initialize(row, pictureOf(row), row.player);
            avatar.setOnPlank(plank, slot, spread);
            // Who is about to sink stands behind the others, unless it is the player.
            if (row is { lose: true, player: false })
                avatar.transform.siblingIndex = 0;
            _avatars.Add(avatar);
        }
    }

    private IEnumerator<Wait> playStep(IslandQuestPlankUIItem current, IslandQuestPlankUIItem target)
    {
        yield return Wait.seconds(timeBeforeJump);
        // jump() starts the tweens at once and returns how long they take, so nobody sinks before
        // the others have landed.
        yield return Wait.seconds(jump(current, target));
        current.playJumpAnimation(JUMP_ANIMATION_DURATION);
        target.playWaveAnimation(DEFAULT_WAVE_TIME, 0);
        var hasSunk = sink(current);
        yield return Wait.seconds(timeBeforeBreakPlank);
        // Where the racers stay on the same raft, it has to hold.
        if (current != target)
            breakUp(current);
        // With 0.2 seconds before the break, the splash sounds 0.4 seconds after the first hop
        // began, near the end of its half second.
        yield return Wait.seconds(TIME_TO_SPLASH);
        if (hasSunk)
            SoundManager.play(_splashSound);
        // The splash has used up 0.2 of the 3 seconds after the break, so 2.8 remain.
        yield return Wait.seconds(TIME_AFTER_BREAK - TIME_TO_SPLASH);
    }

    /// <returns>The seconds until all have landed.</returns>
    private float jump(IslandQuestPlankUIItem current, IslandQuestPlankUIItem target)
    {
        // With three racers and a stagger of 0.1 each, the jumps last 0.8, 0.9 and 1.0 seconds.
        // The result is 0.3 + 0.8 = 1.1, one stagger more than the last landing.
        var stagger = 0f;
        foreach (var (slot, avatar) in _avatars.Where(static one => !one.row!.lose).Index())
        {
            avatar.jumpTo(target, slot, JUMP_DURATION, stagger);
            stagger += nextStagger();
        }
        current.playJumpAnimation(JUMP_ANIMATION_DURATION);
        target.playLandingAnimation(JUMP_ANIMATION_DURATION, JUMP_DURATION * LANDING_DURATION_MULTIPLIER);
        SoundManager.play(_jumpSound);
        return stagger + JUMP_DURATION;
    }

    /// <returns>Whether anybody sinks.</returns>
    private bool sink(IslandQuestPlankUIItem current)
    {
        var (sinking, stagger) = (_avatars.FindAll(static one => one.row!.lose), 0f);
        foreach (var (slot, avatar) in sinking.Index())
        {
            // Even slots turn one way and odd slots the other. The slot also picks the bubbles, so
            // no two who sink share them.
            avatar.goDownFrom(current, stagger, slot, slot % 2 == 0 ? 1 : -1, bubbles[slot]);
            stagger += nextStagger();
        }
        return sinking.Count > 0;
    }

    private void breakUp(IslandQuestPlankUIItem plank)
    {
        // Set before the animation starts, and the animation is not awaited, so the wave and the
        // sound begin along with it.
        plank.isBroken = true;
        plank.playBrokeAnimation().forget();
        plank.playWaveAnimation(DEFAULT_WAVE_TIME, WAVE_DELAY_INCREMENT);
        SoundManager.play(_breakSound);
    }
}
