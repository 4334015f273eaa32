namespace Vellicor.Game;

/// <summary>The levels of guilds and of the members' research, which follow from their experience.</summary>
public static partial class Util
{
    public static float GetNeedExpForGuildLevelUp(int level) => MathF.Ceiling(200f * MathF.Pow(level, 1.8f) + 10f);

    public static int GetGuildLevel(long experience) => GetLevel(experience, GetNeedExpForGuildLevelUp, CommonDefinition.MAX_GUILD_LEVEL).Level;

    /// <summary>The experience that the guild has gained since it reached its level. It is 0 at the highest level.</summary>
    public static float GetGuildCurrentExp(long experience)
    {
        var progress = GetLevel(experience, GetNeedExpForGuildLevelUp, CommonDefinition.MAX_GUILD_LEVEL);
        return progress.Level < CommonDefinition.MAX_GUILD_LEVEL ? progress.ExperienceInLevel : 0f;
    }

    public static float GetNeedExpNextLevel(long experience) => GetNeedExpForGuildLevelUp(GetGuildLevel(experience));
    public static float GetGuildExpProgress(long experience) => GetGuildCurrentExp(experience) / GetNeedExpNextLevel(experience);

    public static float GetNeedExpForResearchLevelUp(int level) => MathF.Ceiling(100f * MathF.Pow(level, 1.4f) + 10f);

    /// <summary>The level of a research of the members, from 1 without an upper limit.</summary>
    public static int GetResearchLevel(int experience) => GetLevel(experience, GetNeedExpForResearchLevelUp).Level;

    public static float GetResearchCurrentExp(int experience) => GetLevel(experience, GetNeedExpForResearchLevelUp).ExperienceInLevel;
    public static float GetResearchNeedExpNextLevel(int experience) => GetNeedExpForResearchLevelUp(GetResearchLevel(experience));
    public static float GetResearchExpProgress(int experience) => GetResearchCurrentExp(experience) / GetResearchNeedExpNextLevel(experience);

    /// <summary>The level that this much experience reaches, and the experience that has already been gained towards the next level.</summary>
    /// <param name="getNeededExperience">The experience that leads from a level to the next one.</param>
    static (int Level, float ExperienceInLevel) GetLevel(float experience, Func<int, float> getNeededExperience, int maxLevel = int.MaxValue)
    {
        int level = 1;
        float remaining = MathF.Max(experience, 0f);
        while (level < maxLevel && remaining >= getNeededExperience(level))
        {
            remaining -= getNeededExperience(level);
            level++;
        }
        return (level, remaining);
    }
}
