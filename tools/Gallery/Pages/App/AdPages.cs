namespace Brelta.Gallery;

static class AdPages
{
    static Node Film()
    {
        var film = new AdFilm();
        // As in the game, it starts once it stands in the scene.
        Host.Current.After(0.01, film.OnOpen);
        return film;
    }

    [Page(seconds: 2)]
    static Node AdRoll() => Film();

    [Page(seconds: 4)]
    static Node AdDraw() => Film();

    [Page(seconds: 6.4)]
    static Node AdBuild() => Film();

    [Page(seconds: 8)]
    static Node AdWin() => Film();

    [Page(seconds: 10)]
    static Node AdEnd() => Film();
}
