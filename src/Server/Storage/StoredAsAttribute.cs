namespace Brelta.Server;

/// <summary>The name under which <see cref="Account.Own{T}"/> keeps a record. Unlike the name of its class it must never change.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StoredAsAttribute(string kind) : Attribute
{
    public string Kind => kind;
}
