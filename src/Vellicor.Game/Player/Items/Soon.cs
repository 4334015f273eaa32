/*
 * Holds parts of the player's data that keep no state: SetData discards its argument, so nothing
 * passed to it comes back from ToJson.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class UserInventoryData { public string ToJson() => ""; public void SetData(string? data) { } }
[NotYet]
public sealed class UserStorageData { public string ToJson() => ""; public void SetData(string? data) { } }
[NotYet]
public sealed class UserRuneInventoryData(UserData userData) { public string ToJson() => userData is null ? "" : ""; public void SetData(string? data) { } }
[NotYet]
public sealed class UserMaterialStorageData { public string ToJson() => ""; public void SetData(string? data) { } }
[NotYet]
public sealed class UserArtifactData
{
    /// <summary>
    /// Ignores the ability type: adding the result changes nothing, but multiplying by it gives 0.
    /// </summary>
    public float GetAbilityValue(eArtifactAbilityType abilityType) => 0f;
    public string ToJson() => ""; public void SetData(string? data) { }
}
