package dev.glimmora;

final class LinksTest {
  public static void main(String[] arguments) {
    String[] good = {"https://example.org/a?b=c#d", "HTTP://example.org",
        "market://details?id=dev.glimmora", "mailto:us@example.org"};
    String[] bad = {"", "example.org", "javascript:alert(1)", "intent://a#Intent;scheme=https;end",
        "file:///etc/hosts", "content://a", "tel:112", "https://example.org/a b",
        "https://example.org/\n", " https://example.org", "https"};
    for (String address : good) expect(address, true);
    for (String address : bad) expect(address, false);
  }

  private static void expect(String address, boolean isOpened) {
    if (Links.areHarmless(address) != isOpened)
      throw new AssertionError('"' + address + "\" has to be " + (isOpened ? "opened" : "refused"));
  }
}
