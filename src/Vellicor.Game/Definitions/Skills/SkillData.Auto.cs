namespace Vellicor.Game;

/// <summary>Whether the skill is cast as soon as it is ready. The choice holds for this machine.</summary>
public sealed partial class SkillData
{
    string key = "";

    /// <summary>One for each kind of unit, skill and place.</summary>
    public string GetKey() => key.Length > 0 ? key : key = $"{hero?.unitID ?? unitID}{skillID}{skillIndex}";

    public bool IsAuto() => World.Current.Settings.GetInt(GetKey()) != 0;

    public void SetAuto(bool auto)
    {
        World.Current.Settings.SetInt(GetKey(), auto ? 1 : 0);
        if (!auto || !readySkill || caster is null || caster.IsDead())
            return;
        caster.CastSkill(this);
        // Refused while something keeps the caster from casting: it gets ready anew once that is over.
        readySkill = queueingSkillToUse;
    }

    /// <summary>On, until the player has chosen. Monsters always cast what is ready.</summary>
    void SetAutoAtFirst()
    {
        if (!caster!.IsHero())
            return;
        Settings settings = World.Current.Settings;
        string marker = GetKey() + "Set";
        if (settings.GetInt(marker) != 0)
            return;
        settings.SetInt(marker, 1);
        settings.SetInt(GetKey(), 1);
    }
}
