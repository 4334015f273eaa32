namespace Vellicor.Game;

/// <summary>The curves of guild levels and of the members' research.</summary>
public static partial class Util
{
    public static float GetNeedExpForGuildLevelUp(int level) => MathF.Ceiling(200f * MathF.Pow(level, 1.8f) + 10f);

    public static int GetGuildLevel(long experience) => GetLevel(experience, GetNeedExpForGuildLevelUp, CommonDefinition.MAX_GUILD_LEVEL).Level;

    /// <summary>What has been gathered inside the level; nothing counts at the highest one.</summary>
    public static float GetGuildCurrentExp(long experience) =>
        GetLevel(experience, GetNeedExpForGuildLevelUp, CommonDefinition.MAX_GUILD_LEVEL) is { Level: < CommonDefinition.MAX_GUILD_LEVEL } reached
            ? reached.Left
            : 0f;

    public static float GetNeedExpNextLevel(long experience) => GetNeedExpForGuildLevelUp(GetGuildLevel(experience));
    public static float GetGuildExpProgress(long experience) => GetGuildCurrentExp(experience) / GetNeedExpNextLevel(experience);

    public static float GetNeedExpForResearchLevelUp(int level) => MathF.Ceiling(100f * MathF.Pow(level, 1.4f) + 10f);

    /// <summary>Research has no highest level.</summary>
    public static int GetResearchLevel(int experience) => GetLevel(experience, GetNeedExpForResearchLevelUp).Level;

    public static float GetResearchCurrentExp(int experience) => GetLevel(experience, GetNeedExpForResearchLevelUp).Left;
    public static float GetResearchNeedExpNextLevel(int experience) => GetNeedExpForResearchLevelUp(GetResearchLevel(experience));
    public static float GetResearchExpProgress(int experience) => GetResearchCurrentExp(experience) / GetResearchNeedExpNextLevel(experience);

    /// <summary>The level that an experience reaches, and what is left of it there.</summary>
    static (int Level, float Left) GetLevel(float experience, Func<int, float> needOf, int maxLevel = int.MaxValue)
    {
        int level = 1;
        float left = MathF.Max(experience, 0f);
        while (level < maxLevel && left >= needOf(level))
            left -= needOf(level++);
        return (level, left);
    }
}
