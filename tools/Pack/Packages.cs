using System.Diagnostics;

namespace Brelta.Pack;

/// <summary>The npm packages from which fonts and pictures are taken.</summary>
static class Packages
{
    public static string Folder(string content) => Path.Combine(content, "node_modules");

    /// <summary>Runs <c>npm ci</c> when the packages are missing or the lock file has changed since.</summary>
    public static void Restore(string content)
    {
        var mark = Path.Combine(Folder(content), ".restored");
        var wanted = File.ReadAllText(Path.Combine(content, "package-lock.json"));
        if (File.Exists(mark) && File.ReadAllText(mark) == wanted)
            return;
        Console.WriteLine("Restoring the npm packages of content/ …");
        Run(content, "npm ci --no-audit --no-fund --ignore-scripts");
        File.WriteAllText(mark, wanted);
    }

    static void Run(string folder, string command)
    {
        // npm is a script, which only a shell finds on every system.
        var start = OperatingSystem.IsWindows()
            ? new ProcessStartInfo("cmd.exe", ["/c", command])
            : new ProcessStartInfo("/bin/sh", ["-c", command]);
        start.WorkingDirectory = folder;
        using var process = Process.Start(start)!;
        process.WaitForExit();
        if (process.ExitCode != 0)
            throw new InvalidOperationException($"\"{command}\" failed in {folder}. Are Node.js and npm installed? On Debian and Ubuntu, npm is a package of its own.");
    }
}
