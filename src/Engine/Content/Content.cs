using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

/// <summary>
/// What travels with the program: pictures, fonts and data files, found by name. A name that does not exist is
/// logged once and shows a stand-in; it never fails.
/// </summary>
public sealed class Content
{
    static readonly string folder = Path.Combine(AppContext.BaseDirectory, "content");

    // Never changed once read, so all games of the process share them.
    static readonly Lazy<PictureFile> pictureFile = new(() => new PictureFile(PathOf("pictures.pack")));

    readonly Dictionary<string, Picture> pictures = [];
    Dictionary<string, string> ownVersions = [];

    /// <summary>Where a file of the content folder lies on this machine.</summary>
    public static string PathOf(string file) => Path.Combine(folder, file);

    public IEnumerable<string> PictureNames => pictureFile.Value.Names;

    /// <summary>From now on a language's own version of a picture is given where there is one: with "fa", "medal-fa" for "medal".</summary>
    public void UseLanguage(string code) =>
        ownVersions = PictureNames.Where(name => name.EndsWith($"-{code}", StringComparison.Ordinal)).ToDictionary(name => name[..name.LastIndexOf('-')]);

    public bool HasPicture(string name) => ownVersions.ContainsKey(name) || pictureFile.Value.Find(name) is not null;

    /// <summary>A picture by its name in <c>content/pictures</c>.</summary>
    public Picture Picture(string name)
    {
        name = ownVersions.GetValueOrDefault(name, name);
        if (!pictures.TryGetValue(name, out var picture))
            pictures[name] = picture = LoadPicture(name) ?? StandIn.Make(name);
        return picture;
    }

    /// <summary>A picture that is drawn in code, once for each name.</summary>
    public Picture Picture(string name, Vector2 size, Action<Painter> draw)
    {
        if (!pictures.TryGetValue(name, out var picture))
            pictures[name] = picture = Engine.Picture.Drawn(size, draw);
        return picture;
    }

    static Picture? LoadPicture(string name)
    {
        if (pictureFile.Value.Find(name) is not { } bytes)
            return null;
        using var data = SKData.CreateCopy(bytes.Span);
        var shapes = SKPicture.Deserialize(data);
        return new Picture(shapes, new Vector2(shapes.CullRect.Width, shapes.CullRect.Height));
    }
}
