// A new version of the page takes the old one's place at the next start, whole or not at all. Plays this with
// the page's own files, but without a game in them.
//   apps/phone/in_browser apps/phone/update.mjs
import { cpSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { handOut } from './hand_out.mjs'
import { openPhone, wait } from './phone.mjs'

const folder = join(import.meta.dirname, '../../build/phone/update')
const put = (version, ...names) => {
  rmSync(folder, { recursive: true, force: true })
  mkdirSync(join(folder, version), { recursive: true })
  cpSync(join(import.meta.dirname, 'page'), folder, { recursive: true })
  for (const name of ['index.html', 'worker.js'])
    writeFileSync(join(folder, name), readFileSync(join(folder, name), 'utf8').replace('VERSION', version))
  for (const name of ['icon.png', ...names.map(name => `${version}/${name}`)]) writeFileSync(join(folder, name), '')
}
const all = ['data.js', 'game.js', 'game.wasm', 'game.data', 'MUSIC']

const phone = await openPhone(process.argv[2])
let port = 0
// Starts the phone while the server has the files of a version, or isn't there, and waits until the phone has
// seen what there is.
const expectAfterStart = async (what, shown, version, ...names) => {
  if (version) put(version, ...names)
  const server = version && await handOut(port, '127.0.0.1', folder)
  port ||= server.address().port
  let found
  for (const end = Date.now() + 30_000; found != shown && Date.now() < end; await wait(0.2)) {
    await phone.go(`http://127.0.0.1:${port}/`)
    found = await phone.run(`navigator.serviceWorker.ready.then(async worker => {
      await worker.update().catch(() => {})
      while (worker.installing) await new Promise(done => setTimeout(done, 20))
      return version
    })`)
  }
  server?.close()
  server?.closeAllConnections()
  if (found == shown) return
  console.log(`${what}: the phone shows ${found}, not ${shown}`)
  process.exit(1)
}
const [first, second, third] = ['111111111111', '222222222222', '333333333333']
await expectAfterStart('the first start', first, first, ...all)
await expectAfterStart('without a network', first)
await expectAfterStart('while a new version comes', first, second, ...all)
await expectAfterStart('the next start', second, second, ...all)
await expectAfterStart('without a network', second)
await expectAfterStart('when a part of the new version is missing', second, third, ...all.slice(1))
await expectAfterStart('after that', second)
console.log('A new version takes the place of the old one whole or not at all')
process.exit()
