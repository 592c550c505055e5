// Hands out files by plain HTTP: the page's and those named, and nothing else. They are read once, so a
// build doesn't change them under a phone that is loading.
//   node hand_out.mjs PORT SITE [FILE...]
import { createHash } from 'node:crypto'
import { existsSync, readFileSync, readdirSync, statSync } from 'node:fs'
import { createServer } from 'node:http'
import { networkInterfaces } from 'node:os'
import { basename, extname, join } from 'node:path'
import { gzipSync } from 'node:zlib'

const kinds = {
  '.html': 'text/html; charset=utf-8', '.js': 'text/javascript', '.wasm': 'application/wasm',
  '.txt': 'text/plain; charset=utf-8', '.json': 'application/json', '.png': 'image/png', '.apk': 'application/vnd.android.package-archive',
}

// Answers the server once it listens; at `port` 0 it finds a port of its own.
export function handOut(port, host, site, ...more) {
  const files = new Map
  const add = (path, file) => {
    const data = readFileSync(file), packed = gzipSync(data)
    const isSmaller = packed.length < data.length * 0.95
    files.set(path, { data: isSmaller ? packed : data, isSmaller, kind: kinds[extname(file)] ?? 'application/octet-stream' })
  }
  for (const name of readdirSync(site, { recursive: true }))
    if (statSync(join(site, name)).isFile()) add('/' + name, join(site, name))
  for (const file of more) if (existsSync(file)) add('/' + basename(file), file)
  files.set('/', files.get('/index.html'))

  const server = createServer((request, answer) => {
    const path = request.url.split('?')[0], file = files.get(path)
    if (!file || !['GET', 'HEAD'].includes(request.method)) return answer.writeHead(404).end()
    const head = {
      'Content-Type': file.kind, 'Content-Length': file.data.length, 'X-Content-Type-Options': 'nosniff',
      // What lies in a version's folder never changes.
      'Cache-Control': /^\/[0-9a-f]{12}\//.test(path) ? 'max-age=31536000, immutable' : 'no-cache',
    }
    if (file.isSmaller) head['Content-Encoding'] = 'gzip'  // every browser asks for it
    answer.writeHead(200, head).end(request.method == 'GET' ? file.data : undefined)
  })
  return new Promise((listens, fails) => server.on('error', fails).listen(port, host, () => listens(server)))
}

// For this machine's own browser, at an address that is always the same for a checkout: what a browser
// keeps for a page hangs on it.
export async function handOutHere() {
  const site = join(import.meta.dirname, '../../build/phone/site')
  const port = 20000 + createHash('md5').update(site).digest().readUInt16LE() % 10000
  const server = await handOut(port, '127.0.0.1', site)
  return { address: `http://127.0.0.1:${port}/`, stop: () => { server.close(); server.closeAllConnections() } }
}

if (process.argv[1] == import.meta.filename) {
  const [port, site, ...more] = process.argv.slice(2)
  await handOut(port, '0.0.0.0', site, ...more)
  const here = Object.values(networkInterfaces()).flat().filter(all => all.family == 'IPv4' && !all.internal)
  if (!here.length) console.log(`This computer is in no network, so no phone finds it; its own browser opens http://localhost:${port}`)
  for (const { address } of here) {
    console.log(`On a phone in the same network, open http://${address}:${port}`)
    for (const file of more) if (existsSync(file)) console.log(`To install the game on it: http://${address}:${port}/${basename(file)}`)
  }
}
