using Roveru77;

namespace Vellicor.Game;

public sealed partial class UserCharacterData
{
    public static void SetSkill(UserCharacterInfo hero)
    {
        hero.skillDataList.Clear();
        if (jobSkills.TryGetValue(hero.GetJob(), out eSkillID[]? skills))
            foreach (eSkillID skill in skills)
                hero.skillDataList.Add(new SkillDataClass { skillID = skill });
    }

    public string ToJson() => Json.Write(characterList);
    public void SetData(string? data) { }
}
