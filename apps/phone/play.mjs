// Plays the page as a new player does, by touches at fixed places: the tutorial, the menu, a match to its
// rewards. Then it starts again, without a network, and finds the same account.
//   apps/phone/in_browser apps/phone/play.mjs
import { handOutHere } from './hand_out.mjs'
import { openPhone, wait } from './phone.mjs'

const site = await handOutHere()
const phone = await openPhone(process.argv[2], { density: 0.5, speed: 4 })
const begin = performance.now()
const say = text => console.log(`${((performance.now() - begin) / 1000).toFixed(0).padStart(4)} s  ${text}`)
const fail = async text => {
  await phone.picture('build/phone/fault.png')
  console.log([...phone.lines.slice(-20), `${text}; build/phone/fault.png shows where`].join('\n'))
  process.exit(1)
}

// The game's log tells where it is, and who plays.
const last = pattern => phone.lines.findLast(line => pattern.test(line))?.match(pattern)[1]
const until = async (state, seconds, deed = () => wait(0.05)) => {
  for (const end = performance.now() + seconds * 1000; last(/to state (\w+) successfully/) != state; await deed())
    if (performance.now() > end) await fail(`${state} doesn't come within ${seconds} s`)
  if (phone.faults.length) await fail(`The page's log has faults: ${phone.faults.join('\n')}`)
}

// Picks a bubble, shoots it, and presses where a special shot is confirmed, and where a result is left.
const pulls = [0.5, 0.62, 0.38, 0.56, 0.74, 0.44, 0.26, 0.68, 0.32, 0.53, 0.47]
let shots = 0
const shoot = async () => {
  await phone.tap(0.46, 0.915)
  await phone.pass(0.3)
  await phone.drag([0.5, 0.55], [pulls[shots++ % pulls.length], 0.68])
  await phone.pass(0.6)
  await phone.tap(0.911, 0.905)
  await phone.pass(0.6)
  await phone.tap(0.5, 0.95)
}

await phone.go(site.address)
await until('GameplayState', 60)
say('the tutorial begins')
await until('LegacyMenuState', 1200, shoot)
say('the menu')
const player = last(/"user_id": "(\w+)"/)

// "Let's go!" below how to play, then "Save" below the player's name. The menu has nothing at that place.
for (let i = 0; i < 4; i++) {
  await phone.pass(3)
  await phone.tap(0.34, 0.708)
}
await phone.pass(3)
await phone.tap(0.5, 0.86)  // "Play"
await until('GameplayState', 120)
say('a match begins')
const memory = await phone.run('HEAP8.length / 1e6')
await until('LegacyMenuState', 900, shoot)
say(`the match is over, and its rewards are there; the game's memory was ${memory.toFixed(0)} MB`)

site.stop()
phone.lines.length = 0
const start = performance.now()
await phone.go(site.address)
await until('LegacyMenuState', 60)
const seconds = ((performance.now() - start) / 1000).toFixed(1)
if (last(/"user_id": "(\w+)"/) != player || !(last(/"GamesPlayed": (\d+)/) > 0)) await fail('The player is forgotten')
say(`the next start needs no network, knows the player, and took ${seconds} s to the menu`)
process.exit()
