namespace Brelta.Client;

/// <summary>
/// Asks for something that changes while the answer is under way. Answers overtake each other, and one that is out of date when
/// it arrives, or another player's, is asked for again.
/// </summary>
sealed class FreshAnswers(ServerHandler handler)
{
    /// <summary>Requests, counted as they set out.</summary>
    int lastRequest;

    /// <summary>What comes for this request, or for one before it, may be older than what is known by now.</summary>
    int lastOutdatedRequest;

    /// <summary>The server has changed something. What is still on its way may have been written before that.</summary>
    public void OutdateThoseUnderWay() => lastOutdatedRequest = lastRequest;

    public async Task<ServerResult<T>> Ask<T>(Func<Task<ServerResult<T>>> question)
    {
        int request;
        string player;
        ServerResult<T> answer;
        do
        {
            request = ++lastRequest;
            player = handler.GetMyId;
            answer = await question();
        }
        while (answer.Success && (request <= lastOutdatedRequest || player != handler.GetMyId));
        if (answer.Success)
            lastOutdatedRequest = request;
        return answer;
    }
}
