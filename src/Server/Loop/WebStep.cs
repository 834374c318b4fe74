namespace Brelta.Server;

/// <summary>What the loop makes of an HTTP request: its answer, or work that has to be done first.</summary>
public abstract record WebStep;
