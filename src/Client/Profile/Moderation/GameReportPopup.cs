namespace Brelta.Client;

/// <summary>The same report, made in a match.</summary>
public sealed class GameReportPopup : ReportPopup;
