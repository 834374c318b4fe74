using System.Text;

namespace Brelta.Server;

public sealed partial class GameServer
{
    public const int MaxBodyBytes = 256 * 1024;

    /// <summary>Answers a request in one go, with all that belongs aside.</summary>
    public WebAnswer Answer(WebCall call)
    {
        var step = Begin(call);
        while (step is Aside aside)
        {
            aside.Work();
            step = GoOn(call, aside);
        }

        return (WebAnswer)step;
    }

    /// <summary>What is given aside, the caller does on another thread, and then lets the request go on.</summary>
    public WebStep Begin(WebCall call) => Answered(call, () =>
    {
        if (call.Body.Length > MaxBodyBytes)
            throw ApiError.Invalid("http: request body too large");
        if (Handlers.FindRoute(call) is not var (route, parts))
        {
            ReportUnknown($"{call.Method} {call.Path}");
            throw ApiError.NotFound("Not Found");
        }

        return Do(() => StepOf(route.Answer(
            new Request(this, Admit(route.Access, call.Authorization), route.ReadsBody ? Fields.Parse(call.Body) : default, call) { PathParts = parts })));
    });

    public WebStep GoOn(WebCall call, Aside aside) => Answered(call, () => Do(() => StepOf(aside.Then())));

    static WebStep StepOf(object? result) => result as WebStep ?? WebAnswer.OfJson(result ?? "{}");

    WebStep Answered(WebCall call, Func<WebStep> work)
    {
        try
        {
            return work();
        }
        catch (ApiError error)
        {
            return error.ToAnswer();
        }
        catch (Refusal refusal)
        {
            return ApiError.Invalid(refusal.Message).ToAnswer();
        }
        catch (Exception error)
        {
            Report($"{call.Method} {call.Path}", error);
            return ApiError.Internal().ToAnswer();
        }
    }

    /// <summary>The user for whom the request acts; null for one that needs no login.</summary>
    string? Admit(Access access, string? authorization)
    {
        switch (access)
        {
            case Access.Anybody:
                return null;
            case Access.ServerKey when authorization is null:
                // The client's package leaves a blank key out.
                return Settings.ServerKey == "" ? null : throw ApiError.Unauthenticated("Server key required");
            case Access.ServerKey:
                var expected = $"Basic {Convert.ToBase64String(Encoding.UTF8.GetBytes($"{Settings.ServerKey}:"))}";
                return authorization == expected ? null : throw ApiError.Unauthenticated("Server key invalid");
            case Access.Player when authorization is null:
                throw ApiError.Unauthenticated("Auth token required");
            default:
                return authorization!.Split(' ') is ["Bearer", var token] && UserOfToken(token) is { } userId
                    ? userId
                    : throw ApiError.Unauthenticated("Auth token invalid");
        }
    }

    string? UserOfToken(string? token) => Tokens.UserOfLogin(token) is { } userId && Accounts.Exists(userId) ? userId : null;

    /// <summary>Carries out a remote call, whichever way it came. A refusal is an answer like any other.</summary>
    /// <exception cref="ApiError">The call is unknown or broke down.</exception>
    internal string Call(string id, string payload, Request via)
    {
        id = id.ToLowerInvariant();
        if (!Handlers.KnowsCall(id))
        {
            ReportUnknown($"the call {id}");
            throw ApiError.UnknownCall();
        }

        try
        {
            var request = new Request(this, via.UserId, Fields.Parse(Encoding.UTF8.GetBytes(payload)), via.Http) { SocketOrNull = via.SocketOrNull };
            var handler = Handlers.FindCall(id, request) ?? throw new Refusal(Refusal.InvalidRequest);
            return Attempt(() => ServerJson.Write(handler(request) ?? new { success = true }));
        }
        catch (Refusal refusal)
        {
            return refusal.ToReply();
        }
        catch (ApiError error)
        {
            throw error.InCall();
        }
        catch (Exception error)
        {
            Report($"The call {id}", error);
            throw ApiError.Internal().InCall();
        }
    }

    /// <summary>The transaction around a call holds nothing but the call, so a failed call may empty it and still be answered.</summary>
    string Attempt(Func<string> call)
    {
        try
        {
            return call();
        }
        catch
        {
            Db.Rollback();
            End([.. Enumerable.Reverse(onRollback)]);
            IsInTransaction = true;
            throw;
        }
    }
}
