namespace Roveru77;

public class SkillDataClass
{
    public eSkillID skillID;
    public int level = 1;
}
