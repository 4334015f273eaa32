namespace Vellicor.LocalServer;

/// <summary>What people say to each other, by the time of day. A name goes into the greetings that answer one.</summary>
static class ChatLines
{
    static readonly string[] koreanMorning = ["좋은 아침이에요~", "출근길에 한 판", "아침부터 레어 떴다!", "다들 일찍 일어나셨네요"];
    static readonly string[] koreanEvening = ["다들 저녁 드셨어요?", "퇴근했습니다 ㅎㅎ", "오늘 하루도 수고하셨어요", "자기 전에 티켓 다 쓰세요"];
    static readonly string[] korean =
    [
        "환생 타이밍 언제가 좋아요?", "궁수 파티 어때요?", "강화 또 실패했네요 ㅠㅠ", "드디어 1000 스테이지!", "무한 던전 몇까지 가세요?", "힐러는 꼭 넣으세요",
        "자원섬 같이 하실 분", "길드원 구합니다~", "보석 뭐에 쓰는 게 제일 좋나요?", "룬 좋은 거 나왔다", "오늘 PvP 상대 다 세네요", "연금술사 재료가 모자라요",
        "기사 4명 조합 은근 좋아요", "안녕하세요~", "다들 화이팅!", "광산 업그레이드 추천해요", "스킬은 언제부터 올리나요?", "월드맵 던전 보스 너무 아파요",
    ];

    static readonly string[] englishMorning = ["Good morning!", "One run before work", "Coffee and a boss fight", "Early birds here?"];
    static readonly string[] englishEvening = ["Good evening all", "Home at last, time to climb", "Don't forget your tickets before bed", "Last run for today"];
    static readonly string[] english =
    [
        "When do you rebirth?", "Archers or mages for the back row?", "Failed my upgrade again...", "Finally stage 1000!", "How far do you get in the endless dungeon?", "Take a healer, trust me",
        "Anyone up for the islands?", "Our guild has a free place", "What do you spend gems on?", "Got a great rune today", "PvP is tough today", "Always short on flowers",
        "Four knights work better than you think", "Hi everyone", "Good luck all!", "Upgrade your mines first", "At what level do skills pay off?", "That world boss hits hard",
    ];

    static readonly string[] greetings = ["안녕", "하이", "반가", "hello", "hi ", "hey", "good morning", "good evening"];

    public static IReadOnlyList<string> At(int hour, bool isKorean) => hour switch
    {
        >= 5 and < 10 => isKorean ? [.. korean, .. koreanMorning] : [.. english, .. englishMorning],
        >= 18 and < 24 => isKorean ? [.. korean, .. koreanEvening] : [.. english, .. englishEvening],
        _ => isKorean ? korean : english,
    };

    public static bool IsGreeting(string text) => Array.Exists(greetings, greeting => $"{text} ".Contains(greeting, StringComparison.OrdinalIgnoreCase));

    public static string Greet(string name, bool isKorean) => isKorean ? $"{name}님 안녕하세요~" : $"Hi {name}!";

    public static string Thank(string name, bool isKorean) => isKorean ? $"{name}님 선물 감사합니다!" : $"Thanks for the gift, {name}!";

    /// <summary>A master tells who fights the elite battles, and why.</summary>
    public static string CallSquad(IEnumerable<string?> names, bool isKorean) => isKorean
        ? $"이번 시즌 정예전은 {string.Join(", ", names)}님과 나갑니다. 지난 시즌 길드전에서 가장 많이 이기신 분들이에요!"
        : $"This season's elite battles are for {string.Join(", ", names)} and me. Nobody won more for the guild last season!";
}
