using System.Diagnostics.CodeAnalysis;

namespace Brelta.Client;

/// <summary>Finds by its key what the tutorial can point at, as long as it is part of the scene.</summary>
public sealed class TutorialTargetRegistry
{
    readonly Dictionary<string, TutorialTarget> targets = [];

    static Dictionary<string, TutorialTarget> Targets => Host.Current.Own<TutorialTargetRegistry>().targets;

    public static void Register(TutorialTarget target) => Targets[target.key] = target;

    /// <summary>Another one may have taken the key meanwhile, and keeps it.</summary>
    public static void Unregister(TutorialTarget target)
    {
        if (Targets.GetValueOrDefault(target.key) == target)
            Targets.Remove(target.key);
    }

    public static bool TryGet(string key, [NotNullWhen(true)] out TutorialTarget? target) => Targets.TryGetValue(key, out target);
}
