/*
 * Picks a job from the shape of the arguments, and turns the faults it hands back into lines on
 * the error stream and an exit code: 0 for none, 1 for some, 2 for arguments that fit no case.
 */
using Brelta.Play;

const string Usage = """
    Starts the real program on a screen that nobody sees.
    dotnet run --project tools/Play -- PICTURE.png SECONDS [what the program is to be started with]   looks at its window after a while
    dotnet run --project tools/Play -- meet FOLDER                                                    two windows play online; their pictures go there
    dotnet run --project tools/Play -- soak MINUTES                                                   lets bots play and watches the memory
    """;

IReadOnlyList<string> faults;
switch (args)
{
    case [Soak.Game]:
        Bots.Play(Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Bots"));
        return 0;
    // Stands before the picture case, which would otherwise take "meet 5" as a picture and a
    // number of seconds.
    case ["meet", var pictures]:
        faults = Meeting.Hold(pictures);
        break;
    case ["soak", var time] when int.TryParse(time, out var minutes):
        faults = Soak.Run(minutes);
        break;
    case [var picture, var time, .. var options] when double.TryParse(time, out var seconds):
        faults = Glance.At(picture, seconds, options);
        break;
    default:
        Console.Error.WriteLine(Usage);
        return 2;
}

foreach (var fault in faults)
    Console.Error.WriteLine(fault);
return faults.Count == 0 ? 0 : 1;
