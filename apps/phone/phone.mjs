// A phone for scripts: a page of headless Chromium with touch, upright.
//   const phone = await openPhone(browser)        // the address that `in_browser` passes on
//   await phone.go('http://127.0.0.1:8000/')
//   await phone.tap('Play/Button')                // once the game's object of that name can be touched
//   await phone.tap(0.5, 0.9)                     // parts of the screen
//   phone.faults                                  // errors in the page's log so far
// All that the game leaves to chance there follows from the variable SEED.
// With a `speed`, the game's time passes so many times as fast, and one picture in thirty is drawn: a machine
// without a graphics card plays a whole match in a minute.
import { writeFileSync } from 'node:fs'

export const wait = seconds => new Promise(done => setTimeout(done, seconds * 1000))

export async function openPhone(browser, { width = 412, height = 915, density = 2, speed = 1, log = () => {} } = {}) {
  const socket = new WebSocket(browser)
  await new Promise((open, fail) => { socket.onopen = open; socket.onerror = fail })
  let last = 0, session, isHarmless = false
  const waiting = new Map, faults = [], lines = []
  const call = (method, params = {}) => new Promise((done, fail) => {
    waiting.set(++last, [done, fail])
    socket.send(JSON.stringify({ id: last, method, params, sessionId: session }))
  })
  const note = (kind, text) => {
    lines.push(text)
    log(`${kind}: ${text}`)
    if (kind == 'error') faults.push(text)
  }
  socket.onmessage = ({ data }) => {
    const { id, result, error, method, params } = JSON.parse(data)
    if (id) {
      const [done, fail] = waiting.get(id)
      waiting.delete(id)
      return error ? fail(new Error(error.message)) : done(result)
    }
    if (method == 'Runtime.consoleAPICalled') {
      const text = params.args.map(part => part.value ?? part.description).join(' ')
      // The game writes its whole log as errors. The first line of a message begins with its true kind.
      const begin = text.match(/^(Log|Warning|Error|Assert|Exception): |^(Aborted)/)
      if (begin) isHarmless = ['Log', 'Warning'].includes(begin[1])
      note(params.type == 'error' && isHarmless ? 'log' : params.type, text)
    }
    if (method == 'Runtime.exceptionThrown')
      note('error', params.exceptionDetails.exception?.description ?? params.exceptionDetails.text)
    if (method == 'Log.entryAdded') note(params.entry.level, `${params.entry.text} ${params.entry.url ?? ''}`)
    if (method == 'Inspector.targetCrashed') note('error', 'the page has crashed')
  }
  const { targetId } = await call('Target.createTarget', { url: 'about:blank' })
  session = (await call('Target.attachToTarget', { targetId, flatten: true })).sessionId
  for (const domain of ['Runtime', 'Log', 'Page', 'Network', 'Inspector']) await call(domain + '.enable')
  await call('Emulation.setDeviceMetricsOverride', { width, height, deviceScaleFactor: density, mobile: true })
  await call('Emulation.setTouchEmulationEnabled', { enabled: true })

  await call('Page.addScriptToEvaluateOnNewDocument', { source: `(${seedChance})(${process.env.SEED})` })
  if (speed != 1) await call('Page.addScriptToEvaluateOnNewDocument', { source: `(${hurry})(${speed})` })
  const run = async script =>
    (await call('Runtime.evaluate', { expression: script, awaitPromise: true, returnByValue: true })).result.value
  const pass = seconds => speed == 1 ? wait(seconds) : run(`pass(${seconds})`)

  const touch = (type, ...places) => call('Input.dispatchTouchEvent',
    { type, touchPoints: places.map(([x, y]) => ({ x: x * width, y: y * height })) })
  // Where the game's object of this name can be touched now, or the first one that can be of several; nothing
  // where none can.
  const find = (...names) => run(`(() => {
    for (const name of ${JSON.stringify(names)}) {
      const text = stringToNewUTF8(name), place = _FindOnPage(text) / 4
      _free(text)
      if (place) return [HEAPF32[place], HEAPF32[place + 1]]
    }
  })()`)
  // Those of these objects that are there, whether or not they can be touched.
  const seen = (...names) => run(`${JSON.stringify(names)}.filter(name => {
    const text = stringToNewUTF8(name), isSeen = _IsOnPage(text)
    _free(text)
    return isSeen
  })`)
  const tapAt = async place => {
    await touch('touchStart', place)
    await pass(0.15)
    await touch('touchEnd')
  }
  const pull = async (end, places) => {
    await touch('touchStart', places[0])
    for (const place of places.slice(1)) {
      await pass(0.15)
      await touch('touchMove', place)
    }
    await pass(0.15)
    await touch(end)
  }
  return {
    call, faults, lines, run, pass, find, seen,
    go: url => call('Page.navigate', { url }),
    tap: async (...what) => {
      if (what.length == 2) return tapAt(what)
      let place
      for (const end = Date.now() + 60_000; !(place = await find(what[0])); await wait(0.1))
        if (Date.now() > end) throw new Error(`${what[0]} can't be touched within a minute`)
      await tapAt(place)
    },
    tapIfThere: async name => {
      const place = await find(name)
      if (place) await tapAt(place)
    },
    // From one place to the next ones, and lets go at the last.
    drag: (...places) => pull('touchEnd', places),
    // The same, but at the last one the phone takes the touch away, as for a call.
    dragInVain: (...places) => pull('touchCancel', places),
    picture: async file => writeFileSync(file, Buffer.from((await call('Page.captureScreenshot')).data, 'base64')),
  }
}

// These run in the page, before all else there.

// Each start of a page has a chance of its own: no two of them may make the same names for what is kept.
function seedChance(seed) {
  if (!location.protocol.startsWith('http')) return
  const start = localStorage.starts = Number(localStorage.starts ?? 0) + 1
  let state = seed * 1000 + start
  Crypto.prototype.getRandomValues = array => {
    const bytes = new Uint8Array(array.buffer, array.byteOffset, array.byteLength)
    for (let i = 0; i < bytes.length; i++) {
      state = state + 0x9e3779b9 | 0
      let mixed = Math.imul(state ^ state >>> 16, 0x85ebca6b)
      mixed = Math.imul(mixed ^ mixed >>> 13, 0xc2b2ae35)
      bytes[i] = mixed >>> 24
    }
    return array
  }
}

function hurry(speed) {
  const now = performance.now.bind(performance)
  performance.now = () => now() * speed

  let pictures = 0
  const count = () => { pictures++; requestAnimationFrame(count) }
  count()
  for (const name of ['clear', 'drawArrays', 'drawElements', 'drawArraysInstanced', 'drawElementsInstanced']) {
    const draw = WebGL2RenderingContext.prototype[name]
    WebGL2RenderingContext.prototype[name] = function (...what) { if (pictures % 30 == 0) draw.apply(this, what) }
  }

  // For seconds of the game, which passes over what a frame takes longer than a quarter of one.
  window.pass = seconds => new Promise(done => {
    let last = performance.now(), left = seconds * 1000
    const look = () => {
      const time = performance.now()
      left -= Math.min(time - last, 250)
      last = time
      left > 0 ? requestAnimationFrame(look) : done()
    }
    requestAnimationFrame(look)
  })
}
