namespace Brelta.Client;

/// <summary>A floor's place in the tower.</summary>
public enum SlotRole { Door = 0, Middle = 1, Roof = 2 }
