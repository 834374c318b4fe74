/*
 * Shows the passing notices and the level-up popup. Each page builds its nodes first and fills
 * them 0.01 s later through Host.After, when the returned tree can already stand in the scene.
 */
namespace Brelta.Gallery;

static class FeedbackPages
{
    /// <summary>The short lines that come and go by themselves.</summary>
    [Page(seconds: 0.7)]
    static Node Notices()
    {
        // The heights are fractions of the parent, 0.3 to 0.5, which keeps the three notices
        // apart.
        var plain = At(0.3f);
        var success = At(0.4f);
        var error = At(0.5f);
        Host.Current.After(0.01, () =>
        {
            plain.Show(Say.In("نوبت آرشه", "It is Arash's turn"));
            success.ShowSuccess(Say.In("کد کپی شد", "The code is copied"));
            error.ShowError(Say.In("برای خریدن این ملک پول کافی نداری، ولی می‌تونی یکی از ملک‌هات رو گرو بذاری.", "You can't afford this property, but you could pawn another one of yours."));
        });
        return new Node { Children = [new Background(Background.Match), plain, success, error] };

        static TextCautionNotif At(float height) => new() { Place = Place.Anchored(0.5f, height, 0, 0) };
    }

    [Page(seconds: 1.5)]
    static Node LevelUp()
    {
        var popup = new LevelupPopup();
        Host.Current.After(0.01, () => popup.SetData(12));
        return DialogPages.OverHome(popup);
    }
}
