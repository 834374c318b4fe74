/*
 * Plays the motion of a gift message: Intro writes the texts and brings in button and heart,
 * AcceptSequence celebrates an accepted gift. Play stops the earlier sequence before it starts
 * another, so that two never write the same texts at once. TryAcceptSequence first shows the
 * current state and then celebrates, unless the preference under PlayedKey says that this was
 * done. AcceptSequence sets that preference as its last step.
 */
using System.Globalization;
using System.Numerics;

namespace Brelta.Client;

// How a gift introduces itself, and the celebration when it has been accepted: once for each message and device.
public sealed partial class ChatMessageFriendGift
{
    const string AcceptSeqPlayedPrefsPrefix = "friend_gift_accept_seq_played_";
    const double TextTypeSpeed = 0.024, RtlSlideDuration = 0.24, ScaleDuration = 0.3, FireworksToHeartDelay = 0.7;
    const double FullHeartBeatDuration = 3, FullHeartBeatPulseDuration = 0.18;
    const float ButtonSlideOffset = 180, FullHeartBeatScale = 1.12f;

    /// <summary>
    /// The sequence started last; it may have ended by itself.
    /// </summary>
    Routine? playing;

    string PlayedKey => AcceptSeqPlayedPrefsPrefix + Gift.id;

    void Play(Func<Routine, Task> steps)
    {
        StopPlaying();
        playing = Run(steps);
    }

    /// <summary>
    /// Stopping the routine ends only the sequence of steps. Tweens already begun belong to
    /// Host.Tweens and are killed separately, which may leave a part halfway, so Intro sets its
    /// starting values itself.
    /// </summary>
    void StopPlaying()
    {
        playing?.Stop();
        foreach (var part in (Node[])[heartHolderObject, halfHeart, receiveThankButton])
            Host.Tweens.Kill(part);
    }

    async Task Intro(Routine routine)
    {
        titleText.SetText("");
        WriteDescription("");
        heartHolderObject.Scale = halfHeart.Scale = Vector2.Zero;
        receiveThankButton.Active = false;
        await TypeRightToLeft(routine, titleText.SetText, FriendGiftText.BuildGiftTitle(IsSender, isReceived: false));
        await routine.Seconds(0.02);
        await TypeRightToLeft(routine, WriteDescription, FriendGiftText.BuildGiftDescription(Gift));
        // The sender, or a receiver who can't accept, gets no button, and the heart follows at
        // once.
        if (CanAccept && !IsSender)
            await SlideInFromRight(routine);
        await ScaleUp(routine, heartHolderObject);
        await NormalScaleUp(routine, halfHeart);
    }

    async Task SlideInFromRight(Routine routine)
    {
        receiveThankButton.Active = true;
        receiveThankButton.Offset = new(ButtonSlideOffset, 0);
        // Waits as long as the tween says it lasts, so the heart doesn't come before the button
        // rests.
        await routine.Seconds(receiveThankButton.MoveTo(default, RtlSlideDuration, Ease.OutCubic).Duration);
    }

    /// <summary>
    /// The refresh comes before the check, so a gift celebrated earlier still shows its present
    /// state, only without motion.
    /// </summary>
    void TryAcceptSequence()
    {
        StopPlaying();
        RefreshVisuals();
        if (Preferences.Current.GetInt(PlayedKey) != 1)
            Play(AcceptSequence);
    }

    /// <summary>Celebrates the thanks. What is cut short is not noted, and plays again.</summary>
    async Task AcceptSequence(Routine routine)
    {
        fullHeart.Active = false;
        _ = titleText.MoveTo(titleDrop, 0.2);
        _ = descriptionText.MoveTo(descriptionDrop, 0.2);
        await TypeRightToLeft(routine, titleText.SetText, FriendGiftText.BuildGiftTitle(IsSender, isReceived: true));
        // The popup tells how long its fireworks last. Without a popup above, the wait is 0.7
        // seconds; a negative time counts as zero.
        await routine.Seconds(Math.Max(0, FindAbove<ChatFriendPopup>()?.PlayFriendGiftFireworks() ?? FireworksToHeartDelay));

        var hearts = heartHolderObject.Add(new Particles(ParticleKind.Burst, Gift.friendGiftKind == FriendGiftKind.CloseFriends ? "sparkling-heart" : "pink-heart")
        {
            Count = 18,
            Place = Place.Fill(-HeartSize / 2),
        });
        _ = hearts.Play().Then(hearts.Destroy);
        fullHeart.Active = true;
        AudioManager.Play("Heart");
        await ScaleUp(routine, fullHeart);
        // 3 / 0.18 is 16.7, rounded up to 17 half beats, about 3.06 seconds. An odd number ends at
        // the enlarged size, so the scale is set back to one afterwards.
        var halfBeats = (int)Math.Ceiling(FullHeartBeatDuration / FullHeartBeatPulseDuration);
        await fullHeart.ScaleTo(FullHeartBeatScale, FullHeartBeatPulseDuration, Ease.InOutQuad).Repeat(halfBeats, Loop.Yoyo);
        fullHeart.Scale = Vector2.One;
        // Gifts without an id would share one key, and the first would silence the others, so
        // nothing is noted for them.
        if (string.IsNullOrEmpty(Gift.id))
            return;
        Preferences.Current.Set(PlayedKey, 1);
    }

    /// <summary>Writes a text from its last character to the first.</summary>
    static async Task TypeRightToLeft(Routine routine, Action<string> write, string text)
    {
        // Goes by text elements, so a letter with its marks or an emoji of two chars is never cut
        // apart. "abc" appears as "c", "bc", "abc"; an empty text writes nothing.
        foreach (var start in StringInfo.ParseCombiningCharacters(text).Reverse())
        {
            write(text[start..]);
            await routine.Seconds(TextTypeSpeed);
        }
    }

    /// <summary>
    /// Grows from the present scale, so the caller must have set it to zero.
    /// </summary>
    static async Task NormalScaleUp(Routine routine, Node heart) => await routine.Seconds(heart.ScaleTo(1, ScaleDuration, Ease.OutQuad).Duration);

    /// <summary>
    /// Overshoots to 1.1 and settles at 1, in 0.3 + 0.24 = 0.54 seconds.
    /// </summary>
    static async Task ScaleUp(Routine routine, Node heart)
    {
        heart.Scale = Vector2.Zero;
        await routine.Seconds(heart.ScaleTo(1.1f, ScaleDuration, Ease.OutBack).Duration);
        await routine.Seconds(heart.ScaleTo(1, 0.8 * ScaleDuration, Ease.OutQuad).Duration);
    }
}
