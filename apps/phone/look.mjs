// Opens the page that `build` has made as a phone does, prints its log, and does what it is told:
//   apps/phone/in_browser apps/phone/look.mjs '?--gallery&board' 'wait 5' 'picture build/board.png'
// The first argument goes behind the page's address. Steps: "wait SECONDS", "tap Play/Button" (the game's object of
// that name), "tap X Y" and "drag X Y X Y..." (parts of the screen), "picture FILE.png", "run SCRIPT", "again" (loads
// the page anew).
import { handOutHere } from './hand_out.mjs'
import { openPhone, wait } from './phone.mjs'

const [browser, behind, ...steps] = process.argv.slice(2)
const page = await handOutHere()
const begin = performance.now()
const print = text => console.log(((performance.now() - begin) / 1000).toFixed(1).padStart(6), text)
const phone = await openPhone(browser, { log: print })
const url = page.address + behind
const verbs = {
  wait, tap: phone.tap, picture: phone.picture, again: () => phone.go(url),
  drag: (...numbers) => phone.drag(...numbers.flatMap((x, i) => i % 2 ? [] : [[x, numbers[i + 1]]])),
  run: async (...words) => print(JSON.stringify(await phone.run(words.join(' ')))),
}
await phone.go(url)
for (const step of steps) {
  const [verb, ...rest] = step.split(' ')
  await verbs[verb](...rest)
}
process.exit()
