namespace Brelta.Client;

static class BannedWords
{
    /// <summary>The usual ones of both languages, Persian in both scripts.</summary>
    public static readonly IReadOnlyList<string> BuiltIn =
    [
        "arsehole", "ass", "asshole", "bastard", "bitch", "bullshit", "cock", "crap", "cunt", "damn you", "dick", "dickhead",
        "douchebag", "dumbass", "fuck", "fucked", "fucker", "fucking", "fuck off", "go to hell", "idiot", "jackass", "jerk",
        "moron", "motherfucker", "mother-fucker", "piss off", "prick", "pussy", "shit", "shithead", "shut up", "slut",
        "son of a bitch", "stupid", "twat", "wanker", "whore",
        "ahmagh", "ashghal", "avazi", "bi gheyrat", "bi sharaf", "bisharaf", "bishoor", "goh", "gooh", "haroomzade",
        "jende", "kesafat", "khafe sho", "khar", "koni", "kos kesh", "koskesh", "lashi", "mardak", "olagh", "pedar sag",
        "احمق", "الاغ", "بی‌شرف", "بی شرف", "بی‌شعور", "بی شعور", "بی‌غیرت", "پدر سگ", "پدرسگ", "جنده", "حرومزاده",
        "حرامزاده", "خفه شو", "عوضی", "کثافت", "کس کش", "کسکش", "کونی", "کیر", "گه نخور", "گوه", "لاشی", "مادر جنده",
    ];
}
