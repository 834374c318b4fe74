namespace Brelta.Server;

/// <summary>The true answers of an area that has nothing yet. Each gives way to a real handler of the same name.</summary>
abstract class Placeholder : Feature;
