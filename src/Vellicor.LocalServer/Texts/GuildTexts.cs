namespace Vellicor.LocalServer;

static class GuildTexts
{
    static readonly string[] beginnings = ["Iron", "Silver", "Golden", "Crimson", "Silent", "Northern", "Emerald", "Stormy", "Ancient", "Hidden", "Brave", "Lucky", "Frozen", "Burning", "Merry"];
    static readonly string[] ends = ["Wolves", "Lions", "Shields", "Ravens", "Lanterns", "Oaks", "Anvils", "Comets", "Foxes", "Banners"];

    public static readonly string[] Welcomes =
    [
        "매일 출석하시는 분 환영합니다.", "Everyone is welcome!", "초보자도 환영해요~", "Daily players wanted", "길드전 열심히 하실 분!", "Relaxed guild, no pressure",
        "연구 같이 해요", "We climb together", "즐겁게 게임해요", "Be kind, be here",
    ];

    /// <summary>What a master writes over the guild's yard.</summary>
    public static readonly string[] Messages =
    [
        "오늘도 연구 잊지 마세요!", "Don't forget your research today.", "길드전 티켓은 매일 다 써주세요~", "Please use your battle tickets!", "접속만 해도 큰 도움이 됩니다.",
        "Five of us a day, and the guild grows.", "모르는 건 채팅으로 물어보세요 :)", "Questions? Just ask in the chat.", "이번 주 목표: 길드 레벨업!", "Top 10 this week, we can do it!",
    ];

    /// <summary>15 × 10 names for 150 guilds: each guild has its own.</summary>
    /// <param name="first">Where the row of names begins. Neighbours stand far apart in it.</param>
    public static string NameOf(int block, int first)
    {
        const int step = 67;    // has no divisor in common with the number of names
        int name = (block * step + first) % (beginnings.Length * ends.Length);
        return beginnings[name % beginnings.Length] + ends[name / beginnings.Length];
    }
}
