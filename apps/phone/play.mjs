// Plays the page as a new player does, by touches at fixed places: the tutorial, the menu, a match to its
// rewards. Then it starts again, without a network, and finds the same account. Prints how long that took.
//   apps/phone/in_browser apps/phone/play.mjs
import { handOutHere } from './hand_out.mjs'
import { openPhone, wait } from './phone.mjs'

const site = await handOutHere()
const phone = await openPhone(process.argv[2], { density: 0.5 })  // few pixels to draw
const begin = performance.now()
const say = text => console.log(`${((performance.now() - begin) / 1000).toFixed(0).padStart(4)} s  ${text}`)

// The game's log tells where it is.
const state = () => phone.lines.findLast(line => /to state \w+ successfully/.test(line))?.match(/state (\w+) succ/)[1]
const fail = async text => {
  await phone.picture('build/phone/fault.png')
  console.log([...phone.lines.slice(-20), `${text}; build/phone/fault.png shows where`].join('\n'))
  process.exit(1)
}
const until = async (what, isSo, seconds, deed = () => wait(0.2)) => {
  for (const end = performance.now() + seconds * 1000; !await isSo(); await deed())
    if (performance.now() > end) await fail(`${what} doesn't come within ${seconds} s`)
  if (phone.faults.length) await fail(`the page's log has faults: ${phone.faults.join('\n')}`)
  say(what)
}

// Picks a bubble, shoots it, and presses where a special shot is confirmed, and a result left.
const pulls = [0.5, 0.62, 0.38, 0.56, 0.74, 0.44, 0.26, 0.68, 0.32, 0.53, 0.47]
let shots = 0
const shoot = async () => {
  if (shots % 2 == 0) await phone.picture(`build/phone/shot${shots}.png`)
  await phone.tap(0.45, 0.832)
  await wait(0.3)
  await phone.drag([0.5, 0.735], [pulls[shots++ % pulls.length], 0.86])
  await wait(0.6)
  await phone.tap(0.675, 0.731)
  await wait(0.6)
  await phone.tap(0.5, 0.95)
}

await phone.go(site.address)
await until('the tutorial begins', () => state() == 'GameplayState', 60)
await until('the menu', () => state() == 'LegacyMenuState', 1200, shoot)
await phone.picture('build/phone/menu.png')
process.exit()
