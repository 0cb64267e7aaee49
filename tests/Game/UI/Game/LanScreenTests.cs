using System.Net;

namespace Vantrel.Game.Tests.UI;

public class LanScreenTests : UITest
{
    [Test]
    public void BlanksPastedWithAnAddressAreLeftOut()
    {
        new SceneObject("Network").Add<LanRpgNetworkManager>();
        var lan = Show("""
            <template name="Shown">
              <UILanConnection inputNetworkAddress="#Address"/>
              <object name="Address"><InputField/><InputFieldWrapper/></object>
            </template>
            """).Get<UILanConnection>()!;
        lan.inputNetworkAddress!.text = " 192.168.1.7 ";
        Assert.That(lan.NetworkAddress, Is.EqualTo("192.168.1.7"));
    }

    [Test]
    public void AFloodOfAnswersDoesNotHoldUpTheScreen()
    {
        new SceneObject("Network").Add<LanRpgNetworkManager>();
        var lan = Show("""
            <template name="Shown">
              <UILanConnection discoveryEntryTemplate="Host" discoveryEntryContainer="#Hosts"/><object name="Hosts"/>
            </template>
            <template name="Host"><CountingEntry/></template>
            """).Get<UILanConnection>()!;
        for (int i = 0; i < 1000; i++)
            lan.OnReceivedBroadcast(new IPEndPoint(IPAddress.Loopback, 1), new DiscoveryData($"{i}", "Ann", 1).ToString());
        Frame();
        Assert.That(
            lan.SceneObject.GetAllInChildren<CountingEntry>().Select(static entry => entry.Updates),
            Is.EqualTo(Enumerable.Repeat(1, 50)));
    }
}

/// <summary>Counts how often it has been filled.</summary>
public sealed class CountingEntry : UIDiscoveryEntry
{
    public int Updates { get; private set; }

    protected override void UpdateData() => Updates++;
}
