// What a player needs of a phone, in two starts with one PROFILE. `first` types a name and ends the browser at the
// moment in which the game has taken it; `again` must know it, goes back and out, and opens a second page.
import { handOutHere } from './hand_out.mjs'
import { openPhone, wait } from './phone.mjs'

const [browser, start] = process.argv.slice(2)
const name = 'さくら'
const { address: url } = await handOutHere()

const expect = async (what, holds) => {
  for (const end = Date.now() + 60_000; !await holds(); await wait(0.1))
    if (Date.now() > end) throw new Error(`not within a minute: ${what}`)
  console.log(what)
}
const answer = (phone, path) => phone.lines.findLast(line => line.includes(`Request: inside://game/${path} `))
const openMenu = async phone => {
  await phone.go(url)
  await expect('the menu is there', () => answer(phone, 'get-store'))
  await wait(3)
}
const phone = await openPhone(browser, { density: 0.5 })
const holds = script => () => phone.run(script).catch(() => false)  // a page that is just left answers nothing

// How many pictures the game draws in a quarter of a second, while the screen asks for so many a second. The page's
// clock is exact then, however long this machine takes.
const picturesAt = rate => phone.run(`(async () => {
  const ask = requestAnimationFrame, { clear } = WebGL2RenderingContext.prototype
  const pass = seconds => new Promise(done => setTimeout(done, seconds * 1000))
  const asked = []
  window.requestAnimationFrame = call => asked.push(call)
  while (!asked.length) await pass(0.01)

  let now = performance.now(), pictures = 0, isDrawn
  performance.now = () => now
  WebGL2RenderingContext.prototype.clear = function (what) { isDrawn = true; clear.call(this, what) }
  for (let i = 0; i < ${rate / 4}; i++) {
    now += 1000 / ${rate}
    isDrawn = false
    for (const call of asked.splice(0)) call(now)
    pictures += isDrawn
  }

  await pass(0.25)  // time never goes back
  delete performance.now
  WebGL2RenderingContext.prototype.clear = clear
  window.requestAnimationFrame = ask
  for (const call of asked) requestAnimationFrame(call)
  return pictures
})()`)

if (start == 'first') {
  await phone.go(url + 'elsewhere.html')
  await wait(1)
  await phone.run(`new Promise(done => {  // somebody who has seen the tutorial
    const opening = indexedDB.open('player', 1)
    opening.onupgradeneeded = () => opening.result.createObjectStore('files')
      .put(new TextEncoder().encode('{"SkipTutorial": 1}'), '/libsdl/Glimmora/preferences.json')
    opening.onsuccess = () => done(opening.result.close())
  })`)
  await openMenu(phone)
  await expect('sounds wait for the first touch', holds(`AL.currentCtx.audioCtx.state == 'suspended'`))
  await phone.tap('Content/Avatar')
  await expect('then they are heard', holds(`AL.currentCtx.audioCtx.state == 'running'`))
  await wait(2)
  await phone.tap('ContentContainer/Name')
  await expect('the keyboard opens for the name', holds(`document.activeElement.tagName == 'INPUT'`))
  await phone.call('Input.insertText', { text: name })
  await expect('a font for it comes', holds(`FS.readdir('/assets/fonts').some(name => name.includes('CJK'))`))
  await phone.tap('MainButton')
  await expect('the game takes the name', () => answer(phone, 'member-card/update')?.includes(name))
  phone.call('Browser.crash')
  await wait(1)
  process.exit()
}

await openMenu(phone)
await expect('the account has outlived the browser', () => answer(phone, 'user/sign-in').includes(name))
for (const rate of [60, 120])
  await expect(`a screen of ${rate} Hz gets 60 pictures a second`, async () => Math.abs(await picturesAt(rate) - 15) < 2)
await phone.tap('Content/Settings')
await wait(2)
await phone.run('history.back()')
await wait(2)
await expect('"back" closes the settings', holds(`location.href == '${url}'`))
await holds('history.back()')()
await expect('and leaves from the menu', holds(`location.href == 'about:blank'`))

await openMenu(phone)
const second = await openPhone(browser, { density: 0.5 })
await openMenu(second)
await expect('the later page plays, the other one says so', holds(`location.href.endsWith('/elsewhere.html')`))
const faults = [...phone.faults, ...second.faults]
if (faults.length) throw new Error(faults.join('\n'))
process.exit()
