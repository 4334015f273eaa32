namespace Vellicor.Game;

/// <summary>The artifacts: one of each kind, owned or not. What is placed works.</summary>
public sealed class UserArtifactData
{
    readonly UserArtifactInfo[] artifactList = [.. Enumerable.Range(0, (int)eArtifactType.Max).Select(type => new UserArtifactInfo((eArtifactType)type))];

    /// <summary>Owned or not.</summary>
    public UserArtifactInfo GetArtifact(eArtifactType type) => artifactList[(int)type];

    public List<UserArtifactInfo> GetAllocatedArtifactList() => [.. artifactList.Where(artifact => artifact.purchased && artifact.allocated)];
    public List<UserArtifactInfo> GetUnAllocatedArtifactList() => [.. artifactList.Where(artifact => artifact.purchased && !artifact.allocated)];
    public List<UserArtifactInfo> GetUnPurchasedArtifactList() => [.. artifactList.Where(artifact => !artifact.purchased)];

    /// <summary>0 while no placed artifact has the ability.</summary>
    public float GetAbilityValue(eArtifactAbilityType abilityType)
    {
        foreach (UserArtifactInfo artifact in artifactList)
            if (artifact.allocated && artifact.GetAbility() == abilityType)
                return artifact.GetValue();
        return 0f;
    }

    public string ToJson() => Json.Write<UserArtifactInfoClass[]>(artifactList);

    /// <exception cref="System.Text.Json.JsonException">The text can't be read.</exception>
    public void SetData(string? data)
    {
        foreach (var (own, saved) in SavePart.Rows<UserArtifactInfo, UserArtifactInfoClass>(data, artifactList))
            (own.grade, own.level, own.purchased, own.allocated) = (saved.grade, saved.level, saved.purchased, saved.allocated);
    }
}
