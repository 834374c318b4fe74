using System.Diagnostics;

namespace Brelta.Play;

/// <summary>The program as a player starts it, on a virtual screen and with a new player's empty folder, which holds the server's data too.</summary>
sealed class RealProgram : IDisposable
{
    readonly string folder;
    readonly bool ownsFolder;
    readonly Process process;
    readonly List<string> errors = [];

    public RealProgram(string program, VirtualScreen screen, params IEnumerable<string> options) : this(program, screen, null, options) { }

    /// <param name="screen">Null for a program without a window.</param>
    /// <param name="folder">Of somebody who comes back; it stays. Null for a new player.</param>
    public RealProgram(string program, VirtualScreen? screen, DirectoryInfo? folder, IEnumerable<string> options)
    {
        this.folder = (folder ?? Directory.CreateTempSubdirectory("player-")).FullName;
        ownsFolder = folder is null;
        var start = new ProcessStartInfo(program, options) { RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment["DISPLAY"] = screen?.Name;
        start.Environment["SDL_VIDEO_DRIVER"] = "x11";
        // Plays to nobody at the usual pace.
        start.Environment["SDL_AUDIO_DRIVER"] = "dummy";
        start.Environment["XDG_DATA_HOME"] = this.folder;
        process = new Process { StartInfo = start };
        process.OutputDataReceived += (_, line) =>
        {
            if (line.Data is { } text)
                Said?.Invoke(text);
        };
        process.ErrorDataReceived += (_, line) =>
        {
            if (line.Data is { Length: > 0 } text)
                lock (errors)
                    errors.Add(text);
        };
        process.Start();
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
    }

    /// <summary>Where the program of a project lies: all are built into neighbouring folders.</summary>
    public static string Built(string project)
    {
        var own = new DirectoryInfo(AppContext.BaseDirectory);
        return Path.Combine(own.Parent!.Parent!.FullName, project, own.Name, $"Brelta.{project}");
    }

    /// <summary>Hears every line that it prints and that is no error.</summary>
    public Action<string>? Said { get; init; }

    /// <summary>What it complained about: logged errors, and whatever the system said when it broke down.</summary>
    public IReadOnlyList<string> Errors
    {
        get
        {
            lock (errors)
                return [.. errors];
        }
    }

    public bool HasEnded => process.HasExited;

    /// <summary>The time of one processor core that it has used so far.</summary>
    public TimeSpan ProcessorTime
    {
        get
        {
            process.Refresh();
            return process.TotalProcessorTime;
        }
    }

    public double MemoryInMegabytes
    {
        get
        {
            process.Refresh();
            return process.WorkingSet64 / 1e6;
        }
    }

    /// <summary>Asks it to end, as the system does when the player logs out. Returns its exit code, or null when it had to be forced.</summary>
    public int? End()
    {
        if (!process.HasExited)
            Process.Start("kill", [process.Id.ToString()]).WaitForExit();
        if (process.WaitForExit(5000))
        {
            process.WaitForExit();
            return process.ExitCode;
        }

        process.Kill();
        process.WaitForExit();
        return null;
    }

    /// <summary>Ends it, and tells all that was wrong with it.</summary>
    public IReadOnlyList<string> EndAndTellFaults()
    {
        List<string> faults = [];
        if (HasEnded)
            faults.Add("The program ended by itself.");
        if (End() is not 0 and var code)
            faults.Add($"The program did not end properly: {code?.ToString() ?? "it had to be forced"}.");
        return [.. faults, .. Errors];
    }

    public void Dispose()
    {
        End();
        process.Dispose();
        if (ownsFolder)
            Directory.Delete(folder, recursive: true);
    }
}
