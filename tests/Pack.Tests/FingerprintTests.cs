/*
 * Checks which files count towards a fingerprint: an entry matches whole names, so People doesn't
 * take in PeopleOfRank, and an entry with ! leaves out a folder inside one that was taken.
 */
using Qingshi.Pack.Bundles;

namespace Qingshi.Pack.Tests;

public sealed class FingerprintTests
{
    [Theory]
    [InlineData("/copy/art/Models/Mesh.cs", true)]
    [InlineData("/copy/art/Models/Scenery/City.cs", false)]
    [InlineData("/copy/art/Pictures/People.cs", true)]
    [InlineData("/copy/art/Pictures/PeopleOfRank.cs", false)]
    public void A_family_is_stamped_by_its_folders_and_files_without_those_left_out(string file, bool counts) =>
        Assert.Equal(counts, Fingerprint.IsAmong(file, ["art/Models", "!art/Models/Scenery", "art/Pictures/People"]));
}
