/*
 * Plays one game as a restless user would, driven frame by frame through Step. Trouble comes
 * first, and the worse kinds keep the player from doing anything. Otherwise a frame either sends
 * one queued step of the hand or, once the hand is empty and the pause is over, takes a decision
 * from what can be seen now. Decisions only queue input, so the game feels a press in later
 * frames. A decision goes to the first that claims it: checking a lost answer, going home, seeking
 * a table, playing a match, wandering.
 */
using System.Numerics;
using Brelta.Client;

namespace Brelta.Testbed;

/// <summary>Somebody who presses whatever can be pressed, in haste or at leisure, and now and then wants to go home.</summary>
sealed partial class RandomPlayer(RandomRun run, Device game, int presses)
{
    readonly Hand hand = new();
    readonly Typist typist = new(run.World, game.Name);
    double nextAt;
    bool hasWritten;

    /// <summary>
    /// Becomes another device when a closed or killed game is started again, so read it anew
    /// instead of keeping a copy.
    /// </summary>
    public Device Game { get; private set; } = Cast.Equip(game);

    /// <summary>
    /// Only Wander spends these. At zero the next decision sets out for home, and arriving there
    /// sets IsDone.
    /// </summary>
    public int PressesLeft { get; private set; } = presses;

    /// <summary>It has made all its presses, and has come home.</summary>
    public bool IsDone { get; private set; }

    Random Random => run.World.Random;

    double Now => run.World.Seconds;

    /// <summary>Once a frame.</summary>
    public void Step()
    {
        // Steps still queued stay where they are meanwhile, and the clocks for loading and cover
        // begin anew afterwards.
        if (UpdateTrouble())
        {
            loadingSince = null;
            cover = null;
            return;
        }

        Watch();
        if (hand.IsBusy)
            hand.Move(Game);
        else if (Now >= nextAt && !IsDone)
            Decide();
    }

    void Decide()
    {
        Game.TakeThread();
        // Must come before the targets are read, because a new window shape can move them.
        if (Random.Next(150) == 0 || (Game.CanvasSize.X > Host.CanvasWidth && Game.SpreadsFor is not { ActiveInTree: true }))
            Glance();
        var (targets, screens) = VisibleTargets.Of(Game);
        // Counted from now, not from the end of the input: a pause of 0 decides again as soon as
        // the hand is empty. During an ad 0.5 s become 6 s.
        nextAt = Now + Pause() * (screens.Exists(screen => screen is AdFilm) ? 12 : 1);
        var isNew = run.NoteScreens(screens);
        LookForInvisibleCover(targets);
        if (TryCheckLostAnswer(targets, screens))
            return;
        // Setting out makes IsHeadingHome true, so the first step home follows in this same
        // decision.
        if (!IsHeadingHome && WantsToGoHome(isNew))
            SetOutForHome(targets);
        if (IsHeadingHome)
            HeadHome(targets);
        else if (!TrySeekTable(targets) && !TryPlayMatch(targets) && (targets.Count > 0 || Random.Next(8) == 0))
            Wander(targets);
    }

    /// <summary>Drawing every frame would take hours, but what can't be drawn is a fault too. The window has another shape each time.</summary>
    void Glance()
    {
        Game.Screenshot(Path.Combine(Game.DataFolder, "glance.png"), scale: 0.05f);
        Game.Resize(Game.CanvasFor(width: Random.Next(420, 1600), height: 960));
    }

    /// <summary>Some presses come before the screen has answered the last one. Some ads are watched to their end.</summary>
    double Pause() => Random.Next(10) switch
    {
        < 2 => 0,
        < 9 => 0.2 + Random.NextDouble() * 0.6,
        _ => 1 + Random.NextDouble() * 2,
    };

    void Wander(List<Target> targets)
    {
        PressesLeft--;
        var mood = Random.Next(100);
        // After writing, 60 moods in 100 press a button that doesn't lead out, so that forms get
        // sent and not just filled in. This holds for one turn only.
        var sending = hasWritten && mood >= 40 ? targets.FindAll(target => target.Node is Button && !IsWayOut(target)) : [];
        hasWritten = false;
        if (sending.Count > 0)
            Use(sending[Random.Next(sending.Count)]);
        else if (mood < 4)
            PressBack();
        else if (mood < 6)
            Press("anywhere", AnyPoint());
        else if (mood < 7)
            Drag("anywhere", AnyPoint());
        else if (run.Curiosity.Choose(targets, wayOut: targets.Find(IsWayOut)) is { } target)
            Use(target);
        else
            PressBack();
    }

    /// <summary>Whether a press leads out of a screen, or out of being offline, where there is little to see.</summary>
    static bool IsWayOut(Target target) => target.Screen switch
    {
        SceneDialog => target.Node.SiblingIndex == 0,
        HomePanel_Offline => target.Node is Button && target.Node == target.Node.Parent!.Children[^1],
        Screen screen => target.Node == screen.closeButton,
        _ => false,
    };

    void Use(Target target)
    {
        lastUsed = target;
        // Opened anew, a list begins at its top again.
        if (target is { Node: Scroller, Screen: { } screen })
            waysIn.Remove(screen);
        switch (target.Node)
        {
            case TextField:
                Write(target);
                break;
            // The other half of the time a list falls through to the drag below.
            case Scroller when Random.Next(2) == 0:
                Tell($"turns the wheel over {target.Kind}");
                hand.Do(new Wheel(target.Point, new Vector2(0, Random.Next(-4000, 2000))));
                break;
            case Scroller or Slider or RotateObject:
                Drag(target.Kind, target.Point);
                break;
            default:
                Press(target.Kind, target.Point);
                if (Random.Next(12) == 0)
                    Press("again", target.Point);
                break;
        }
    }

    void Press(string what, Vector2 point)
    {
        Tell($"presses {what}");
        // One press in thirty is held: 20 empty steps put the release 21 frames after the touch.
        hand.Press(point, frames: Random.Next(30) == 0 ? 20 : 0);
    }

    void PressBack()
    {
        Tell("presses the back key");
        hand.Do(new KeyDown(Key.Back));
    }

    void Drag(string what, Vector2 from)
    {
        Tell($"drags {what}");
        hand.Drag(from, AnyPoint());
    }

    void Write(Target field)
    {
        hasWritten = true;
        var text = typist.TextFor(field);
        Tell($"writes \"{text[..Math.Min(text.Length, 30)]}\" into {field.Kind}");
        hand.Press(field.Point);
        // Four times in five the old text is selected first, so that the new one replaces it.
        // Without that, an empty text deletes one character at most.
        if (Random.Next(5) > 0)
            hand.Do(new KeyDown(Key.A, Modifiers.Control));
        hand.Do(text == "" ? new KeyDown(Key.Backspace) : new TextTyped(text));
        if (Random.Next(3) == 0)
            hand.Do(Random.Next(2) == 0 ? new KeyDown(Key.Enter) : new KeyDown((Key)Random.Next((int)Key.Z + 1), (Modifiers)Random.Next(4)));
    }

    Vector2 AnyPoint() => Game.CanvasSize * new Vector2(Random.NextSingle(), Random.NextSingle());

    void Tell(string what) => run.Tell($"{Game.Name} {what}");
}
