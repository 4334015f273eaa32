using Xunit.Sdk;
using Xunit.v3;

// The rows of a table, too: each test has a world of its own.
[assembly: Parallelization(Mode = ParallelMode.All)]
