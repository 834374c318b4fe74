using Microsoft.IdentityModel.JsonWebTokens;
using Microsoft.IdentityModel.Tokens;

namespace Brelta.Server;

/// <summary>Signs and checks tokens. They alone follow the system's clock, because the client's package holds them against it.</summary>
sealed class Tokens(ServerSettings settings)
{
    readonly JsonWebTokenHandler handler = new() { SetDefaultTimesOnTokenCreation = false };

    // Two keys, so that neither kind of token passes for the other.
    readonly SymmetricSecurityKey loginKey = new([.. settings.SigningKey, 1]);
    readonly SymmetricSecurityKey refreshKey = new([.. settings.SigningKey, 2]);

    /// <param name="login">When the player logged in; null for now. Renewed tokens go on naming that time.</param>
    public object Issue(Account account, bool created = false, long? login = null) => new
    {
        created = created.OrNull(),
        token = Sign(account, loginKey, settings.TokenLifetime, login),
        refresh_token = Sign(account, refreshKey, settings.RefreshTokenLifetime, login),
    };

    public string? UserOfLogin(string? token) => Read(token, loginKey)?.GetPayloadValue<string>("uid");

    /// <summary>Whose refresh token it is, and when they logged in; null when it is invalid.</summary>
    public (string UserId, long Login)? ReadRefresh(string? token) =>
        Read(token, refreshKey) is { } valid ? (valid.GetPayloadValue<string>("uid"), valid.GetPayloadValue<long>("iat")) : null;

    string Sign(Account account, SecurityKey key, TimeSpan lifetime, long? login)
    {
        var now = DateTimeOffset.UtcNow;
        var claims = new { tid = Guid.NewGuid(), uid = account.Id, usn = account.Player.username, exp = (now + lifetime).ToUnixTimeSeconds(), iat = login ?? now.ToUnixTimeSeconds() };
        return handler.CreateToken(ServerJson.Write(claims), new SigningCredentials(key, SecurityAlgorithms.HmacSha256));
    }

    JsonWebToken? Read(string? token, SecurityKey key)
    {
        var demands = new TokenValidationParameters
        {
            IssuerSigningKey = key,
            ValidAlgorithms = [SecurityAlgorithms.HmacSha256],
            ValidateIssuer = false,
            ValidateAudience = false,
            ClockSkew = TimeSpan.Zero,
        };
        // With the key at hand it has nothing to wait for.
        return handler.ValidateTokenAsync(token, demands).Result is { IsValid: true, SecurityToken: JsonWebToken valid } ? valid : null;
    }
}
