namespace Brelta.Engine;

/// <summary>
/// Decides how a label treats the text it is given, in place of the label's own judgement. Tags stay as they are.
/// </summary>
/// <param name="Persian">Texts that begin in Persian are read from the right.</param>
/// <param name="Forced">With <paramref name="Persian"/>: all texts are, whatever they begin with.</param>
/// <param name="KeepNumbers">Digits stay as written; else those of a Persian text take their Persian form.</param>
/// <param name="Finish">A last change to the text before it is shown.</param>
public sealed record Shaping(bool Persian, bool Forced = false, bool KeepNumbers = true, Func<string, string>? Finish = null)
{
    internal bool ReadsRightToLeft(string text) => Persian && (Forced || Reading.IsRightToLeft(text, persianInterface: false));
}
