namespace Vellicor.Game;

/// <summary>The red disc that a <see cref="Mark"/> shows.</summary>
public sealed class Badge : Component;
