namespace Brelta.Client;

/// <summary>Whether something was gained or spent.</summary>
public enum AnalyticsLogType { None = 0, Source = 1, Sink = 2 }
