// Plays the page as a new player does, by touches: the tutorial, the menu, a match to its
// rewards. Then it starts again, without a network, and finds the same account.
//   apps/phone/in_browser apps/phone/play.mjs
import { readdirSync } from 'node:fs'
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

// Uses the booster, picks a bubble, shoots it, confirms a special shot, and leaves the result.
const pulls = [0, 0.12, -0.12, 0.06, 0.24, -0.06, -0.24, 0.18, -0.18, 0.03, -0.03]
const boards = readdirSync('assets/launchers').map(file => file.replace('.json', '/Board'))  // of all launchers
const bubbles = ['Red', 'Blue', 'Green', 'Yellow']
const hints = ['hint_continue', 'hint_tap', 'hint_health', 'hint_confirm', 'arrival', 'fight']  // until they are heeded
let shots = 0, staying = new Map  // for how many shots each hint has been there
const shoot = async () => {
  const there = await phone.seen(...hints)
  staying = new Map(there.map(hint => [hint, (staying.get(hint) ?? 0) + 1]))
  for (const [hint, times] of staying) if (times > 8) await fail(`The hint "${hint}" doesn't leave`)
  if (!await phone.find('OwnPod')) await phone.tap(0.5, 0.5)  // somebody speaks until a touch anywhere
  await phone.tapIfThere('OwnPod')
  await phone.tapIfThere(`Slots/${bubbles[shots % bubbles.length]}`)
  await phone.pass(0.3)
  const board = await phone.find(...boards)
  if (board) await phone.drag(board, [board[0] + pulls[shots % pulls.length], board[1] + 0.13])
  shots++
  await phone.pass(0.6)
  await phone.tapIfThere('Ok')
  await phone.pass(0.6)
  await phone.tapIfThere('Fit/Continue')
}

await phone.go(site.address + '?source=messenger')  // links are passed on with such things
await until('GameplayState', 60)
say('the tutorial begins')
await until('LegacyMenuState', 1200, shoot)
say('the menu')
const player = last(/"user_id": "(\w+)"/)

// How to play, the player's name, and then the menu's button.
await until('GameplayState', 120, async () => {
  await phone.pass(1)
  for (const button of ['MainButton', 'Play/Button']) await phone.tapIfThere(button)
})
say('a match begins')
const memory = await phone.run('HEAP8.length / 1e6')
let wasTaken = false
await until('LegacyMenuState', 900, async () => {
  const board = !wasTaken && await phone.find('bidi/Board')
  if (!board) return shoot()
  wasTaken = true
  await phone.dragInVain(board, [board[0], board[1] + 0.13])
  await phone.pass(1)
  if (!await phone.find('bidi/Board')) await fail('A touch that the phone took away has shot')
  say('a touch that the phone takes away shoots nothing')
})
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
