using Brelta.Pack;

// Usage: Pack CONTENT OUT [web]. Turns what content/ names into the files that travel with the game, or with the server.
var content = args[0];
var output = args[1];
Directory.CreateDirectory(output);

// Two builds at the same time would unpack the packages over each other.
using var turn = BuildLock.Wait(Path.Combine(output, ".lock"));
try
{
    Packages.Restore(content);
    if (args is [_, _, "web"])
    {
        WebPictures.Draw(content, output);
        return 0;
    }

    Fonts.Copy(content, output);
    Pictures.Pack(content, output);
    return 0;
}
catch (Exception error) when (error is InvalidOperationException or FormatException or KeyNotFoundException or IOException or System.Xml.XmlException)
{
    // In the words that the build shows as an error of its own.
    Console.Error.WriteLine($"{content} : error PACK : {error.Message}");
    return 1;
}
