/*
 * Joins an account's public record, looks and credentials, with defaults for a new one.
 */
namespace Brelta.Server;

sealed class StoredAccount
{
    public PlayerRecord player = new();
    public Cosmetics inventory = new();
    public Credentials credentials = new();
    public string avatarUrl = "", langTag = "en";
    public long updatedAt;
}
