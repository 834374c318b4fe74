using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Brelta.Pack;

/// <summary>
/// Turns the drawings of <c>server/web/</c> into the PNG files that the server hands out. Beside ordinary SVG they may hold
/// <c>&lt;picture name="gem" x="300" y="200" size="160" turn="-10"/&gt;</c>: one of the game's pictures, around that point.
/// </summary>
static class WebPictures
{
    static readonly XNamespace svg = "http://www.w3.org/2000/svg";

    public static void Draw(string content, string output)
    {
        var library = new PictureLibrary(content);
        var folder = Directory.CreateDirectory(Path.Combine(output, "web")).FullName;
        foreach (var file in Directory.EnumerateFiles(Path.Combine(content, "server", "web"), "*.svg"))
        {
            var document = XElement.Load(file);
            foreach (var mark in document.Descendants(svg + "picture").ToArray())
                mark.ReplaceWith(Placed(XElement.Parse(library.Svg((string)mark.Attribute("name")!)), mark));
            using var drawing = new SKSvg();
            drawing.FromSvg(document.ToString());
            using var png = File.Create(Path.Combine(folder, $"{Path.GetFileNameWithoutExtension(file)}.png"));
            drawing.Save(png, SKColors.Transparent);
        }
    }

    static XElement Placed(XElement picture, XElement mark)
    {
        float Number(XElement element, string name) => (float?)element.Attribute(name) ?? 0;
        var width = Number(picture, "width");
        var height = Number(picture, "height");
        var place = $"translate({Number(mark, "x")} {Number(mark, "y")}) rotate({Number(mark, "turn")}) scale({Number(mark, "size") / width}) translate({-width / 2} {-height / 2})";
        return new XElement(svg + "g", new XAttribute("transform", place), picture.Elements());
    }
}
