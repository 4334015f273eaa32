namespace Vellicor.Game;

/// <summary>All artifacts of the game, whether the player owns them or not. Only artifacts in a slot have an effect.</summary>
public sealed class UserArtifactData
{
    readonly UserArtifactInfo[] artifactList = [.. Enumerable.Range(0, (int)eArtifactType.Max).Select(type => new UserArtifactInfo((eArtifactType)type))];

    public UserArtifactInfo GetArtifact(eArtifactType type) => artifactList[(int)type];

    public List<UserArtifactInfo> GetAllocatedArtifactList() => [.. artifactList.Where(artifact => artifact.purchased && artifact.allocated)];
    public List<UserArtifactInfo> GetUnAllocatedArtifactList() => [.. artifactList.Where(artifact => artifact.purchased && !artifact.allocated)];
    public List<UserArtifactInfo> GetUnPurchasedArtifactList() => [.. artifactList.Where(artifact => !artifact.purchased)];

    /// <summary>The value of an ability, or 0 when its artifact isn't in a slot.</summary>
    public float GetAbilityValue(eArtifactAbilityType abilityType)
    {
        foreach (UserArtifactInfo artifact in artifactList)
            if (artifact.allocated && artifact.GetAbility() == abilityType)
                return artifact.GetValue();
        return 0f;
    }

    public string ToJson() => Json.Write<UserArtifactInfoClass[]>(artifactList);

    /// <exception cref="System.Text.Json.JsonException">The text can't be read.</exception>
    public void LoadSave(string? data)
    {
        foreach (var (artifact, saved) in SavePart.PairWithSavedRecords<UserArtifactInfo, UserArtifactInfoClass>(data, artifactList))
        {
            artifact.grade = saved.grade;
            artifact.level = saved.level;
            artifact.purchased = saved.purchased;
            artifact.allocated = saved.allocated;
        }
    }
}
