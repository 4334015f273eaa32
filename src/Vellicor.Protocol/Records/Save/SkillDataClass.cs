namespace Roveru77;

/// <summary>A skill of a hero.</summary>
public class SkillDataClass
{
    public eSkillID skillID;
    public int level = 1;
}
