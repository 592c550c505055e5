package dev.glimmora;

import android.content.ActivityNotFoundException;
import android.content.Context;
import android.content.Intent;
import android.net.Uri;
import java.util.Arrays;
import java.util.List;
import java.util.Locale;

/** Addresses may come from a server: only those for a browser, a shop or a mail program are opened. */
final class Links {
  private static final List<String> KINDS = Arrays.asList("http", "https", "market", "mailto");

  static boolean areHarmless(String address) {
    int colon = address.indexOf(':');
    if (colon < 0 || !KINDS.contains(address.substring(0, colon).toLowerCase(Locale.ROOT)))
      return false;
    for (char letter : address.toCharArray())
      if (letter <= ' ') return false;
    return true;
  }

  /** False if there is nothing on the phone for it either. */
  static boolean open(Context context, String address) {
    if (!areHarmless(address)) return false;
    Intent intent = new Intent(Intent.ACTION_VIEW, Uri.parse(address))
                        .addCategory(Intent.CATEGORY_BROWSABLE) // who takes links from any page
                        .addFlags(Intent.FLAG_ACTIVITY_NEW_TASK);
    try {
      context.getApplicationContext().startActivity(intent);
      return true;
    } catch (ActivityNotFoundException nobody) {
      return false;
    }
  }
}
