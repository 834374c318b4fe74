namespace Brelta.Client;

/// <summary>Reports a player to the operator during a match.</summary>
public sealed class GameReportPopup : ReportPopup;
