/*
 * Gives access to the host's sound through `Own`, asked anew on each read.
 */
namespace Brelta.Engine;

public abstract partial class Host
{
    public Audio Audio => Own<Audio>();
}
