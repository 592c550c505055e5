package dev.glimmora;

import com.sun.net.httpserver.HttpsConfigurator;
import com.sun.net.httpserver.HttpsServer;
import java.io.FileInputStream;
import java.io.InputStream;
import java.net.InetAddress;
import java.net.InetSocketAddress;
import java.security.KeyStore;
import java.util.concurrent.Executors;
import java.util.zip.ZipEntry;
import java.util.zip.ZipFile;
import javax.net.ssl.KeyManagerFactory;
import javax.net.ssl.SSLContext;

/** Stands for the WebView: it answers what a page asks of {@link Site}. */
final class PackageServer {
  public static void main(String[] arguments) throws Exception {
    ZipFile apk = new ZipFile(arguments[0]);
    int port = Integer.parseInt(arguments[1]);
    char[] password = "served".toCharArray();
    KeyStore keys = KeyStore.getInstance("PKCS12");
    keys.load(new FileInputStream(arguments[2]), password);
    KeyManagerFactory managers = KeyManagerFactory.getInstance("SunX509");
    managers.init(keys, password);
    SSLContext tls = SSLContext.getInstance("TLS");
    tls.init(managers.getKeyManagers(), null, null);

    HttpsServer server =
        HttpsServer.create(new InetSocketAddress(InetAddress.getLoopbackAddress(), port), 0);
    server.setHttpsConfigurator(new HttpsConfigurator(tls));
    server.setExecutor(Executors.newCachedThreadPool());
    server.createContext("/", exchange -> {
      String file = Site.fileAt(exchange.getRequestURI().getPath());
      ZipEntry entry = apk.getEntry("assets/" + file);
      exchange.getResponseHeaders().set("Content-Security-Policy", Site.RULES);
      exchange.getResponseHeaders().set("Content-Type", Site.typeOf(file));
      exchange.sendResponseHeaders(entry == null ? 404 : 200, entry == null ? -1 : entry.getSize());
      if (entry != null) try (InputStream content = apk.getInputStream(entry)) {
          content.transferTo(exchange.getResponseBody());
        }
      exchange.close();
    });
    server.start();
    System.out.println("chromium --ignore-certificate-errors --host-resolver-rules='MAP "
        + Site.HOST + " 127.0.0.1:" + port + "' " + Site.START);
  }
}
