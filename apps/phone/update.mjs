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
const all = ['data.js', 'game.js', 'game.wasm', 'game.data']

const phone = await openPhone(process.argv[2])
let port = 0
// What the phone shows at its next start, while the server has this version or none.
const start = async (version, ...names) => {
  if (version) put(version, ...names)
  const server = version && await handOut(port, '127.0.0.1', folder)
  port ||= server.address().port
  await phone.go(`http://127.0.0.1:${port}/`)
  await wait(2)
  const shown = await phone.run('version')
  server?.close()
  server?.closeAllConnections()
  return shown
}
const expect = (what, shown, version) => {
  if (shown == version) return
  console.log(`${what}: the phone shows ${shown}, not ${version}`)
  process.exit(1)
}
const [first, second, third] = ['111111111111', '222222222222', '333333333333']
expect('the first start', await start(first, ...all), first)
expect('without a network', await start(), first)
expect('while a new version comes', await start(second, ...all), first)
expect('the next start', await start(second, ...all), second)
expect('without a network', await start(), second)
await start(third, 'data.js', 'game.js', 'game.data')
expect('when a part of the new version is missing', await start(), second)
console.log('A new version takes the place of the old one whole or not at all')
process.exit()
