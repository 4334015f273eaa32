namespace Vellicor.Game.Tests;

/// <summary>For tests that measure the whole process: no other runs beside them.</summary>
[CollectionDefinition(nameof(RunsAlone), DisableParallelization = true)]
public class RunsAlone;
