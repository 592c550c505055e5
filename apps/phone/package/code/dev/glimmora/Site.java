package dev.glimmora;

import android.app.Activity;
import android.net.Uri;
import android.view.View;
import android.webkit.RenderProcessGoneDetail;
import android.webkit.WebResourceRequest;
import android.webkit.WebResourceResponse;
import android.webkit.WebView;
import android.webkit.WebViewClient;
import java.io.ByteArrayInputStream;
import java.io.IOException;
import java.io.InputStream;
import java.util.Collections;
import java.util.Map;

/**
 * The page's own site: https://game.invalid/ is the package's folder assets/site/. No network knows that
 * name. Only what has to be a web address for a page, and can be allowed by a server, has one.
 */
final class Site extends WebViewClient {
  static final String HOST = "game.invalid";
  static final String START = "https://" + HOST + "/index.html";

  /**
   * `Phone` is there for every frame of the page. So there is none but the page itself, and it runs only
   * the package's own code.
   */
  static final String RULES =
      "default-src 'self' data: blob: https: wss:; script-src 'self' 'unsafe-inline' 'wasm-unsafe-eval';"
      + " style-src 'self' 'unsafe-inline'; frame-src 'none'; worker-src 'none'; object-src 'none';"
      + " base-uri 'none'; form-action 'none'";

  private final Activity game;

  Site(Activity game) { this.game = game; }

  // The WebView cuts out by itself what a request's Range asks for.
  @Override
  public WebResourceResponse shouldInterceptRequest(WebView view, WebResourceRequest request) {
    Uri address = request.getUrl();
    if (!HOST.equals(address.getHost())) return null; // by the network
    String file = fileAt(address.getPath());
    try {
      return answer(200, "OK", typeOf(file), game.getAssets().open(file));
    } catch (IOException missing) {
      return answer(404, "Not Found", "text/plain", new ByteArrayInputStream(new byte[0]));
    }
  }

  // Links never take the game's place.
  @Override
  public boolean shouldOverrideUrlLoading(WebView view, String address) {
    if (address.startsWith("https://" + HOST + "/")) return false;
    Links.open(game, address);
    return true;
  }

  // The page runs in a process of its own, which phones end where memory is short. It begins anew, or at
  // the next start where nobody sees it. Without this the system would report that the game has stopped.
  public boolean onRenderProcessGone(WebView page, RenderProcessGoneDetail how) {
    if (page.getWindowVisibility() == View.VISIBLE) game.recreate();
    else game.finish();
    return true;
  }

  private static WebResourceResponse answer(
      int code, String reason, String type, InputStream body) {
    Map<String, String> headers = Collections.singletonMap("Content-Security-Policy", RULES);
    return new WebResourceResponse(type, null, code, reason, headers, body);
  }

  /** Below the package's assets. */
  static String fileAt(String path) {
    return "site" + path + (path.endsWith("/") ? "index.html" : "");
  }

  /** Browsers compile a program while it loads only if its type is right. */
  static String typeOf(String file) {
    switch (file.substring(file.lastIndexOf('.') + 1)) {
      case "html":
        return "text/html";
      case "js":
        return "text/javascript";
      case "css":
        return "text/css";
      case "json":
        return "application/json";
      case "wasm":
        return "application/wasm";
      case "png":
        return "image/png";
      default:
        return "application/octet-stream";
    }
  }
}
