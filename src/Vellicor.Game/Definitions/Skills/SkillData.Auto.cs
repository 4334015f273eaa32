namespace Vellicor.Game;

/// <summary>Whether the skill is cast as soon as it is ready: it is, until the player chooses. The choice holds for his account on this machine.</summary>
public sealed partial class SkillData
{
    string key = "", ownKey = "";

    /// <summary>One for each kind of unit, skill and place.</summary>
    public string GetKey() => key.Length > 0 ? key : key = $"{hero?.unitID ?? unitID}{skillID}{skillIndex}";

    string OwnKey => ownKey.Length > 0 ? ownKey : ownKey = Util.GetOwnKey(GetKey());

    /// <summary>What was chosen while all accounts shared it holds until this one chooses anew.</summary>
    public bool IsAuto() => World.Current.Settings.GetInt(OwnKey, World.Current.Settings.GetInt(GetKey(), 1)) != 0;

    public void SetAuto(bool auto)
    {
        World.Current.Settings.SetInt(OwnKey, auto ? 1 : 0);
        if (!auto || !readySkill || caster is null || caster.IsDead())
            return;
        caster.CastSkill(this);
        // Refused while something keeps the caster from casting: it gets ready anew once that is over.
        readySkill = queueingSkillToUse;
    }
}
