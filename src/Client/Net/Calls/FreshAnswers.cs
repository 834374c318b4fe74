namespace Brelta.Client;

/// <summary>
/// Asks for something that changes while the answer is under way. Answers overtake each other, and one that is out of date when
/// it arrives, or another player's, is asked for again. So no race between answers leaves the older one standing.
/// </summary>
/// <param name="readLater">
/// Called when changes kept coming, and the answer that was given may lack the last of them. Without it no such answer is given.
/// </param>
sealed class FreshAnswers(ServerHandler handler, Action? readLater = null)
{
    /// <summary>Whoever asks isn't kept waiting for as long as changes come.</summary>
    const int MostQuestions = 3;

    /// <summary>Requests, counted as they set out.</summary>
    int lastRequest;

    /// <summary>What comes for this request, or for one before it, may be older than what is known by now.</summary>
    int lastOutdatedRequest;

    /// <summary>Something has changed. What is still on its way may have been written before that.</summary>
    public void OutdateThoseUnderWay() => lastOutdatedRequest = lastRequest;

    public async Task<ServerResult<T>> Ask<T>(Func<Task<ServerResult<T>>> question)
    {
        for (var questions = 1; ; questions++)
        {
            var request = ++lastRequest;
            var player = handler.GetMyId;
            var answer = await question();
            if (!answer.Success)
                return answer;
            if (player != handler.GetMyId)
                continue;
            if (request > lastOutdatedRequest)
                lastOutdatedRequest = request;
            else if (readLater is null || questions < MostQuestions)
                continue;
            else
                readLater();
            return answer;
        }
    }
}
