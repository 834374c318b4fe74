namespace Brelta.Client;

/// <summary>What has to stand on every street of a group before the next step.</summary>
public enum DevelopmentState { OneHouse, TwoHouse, Hotel }
