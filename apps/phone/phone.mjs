// A phone for scripts: a page of headless Chromium with touch, upright.
//   const phone = await openPhone(browser)        // the address that `in_browser` passes on
//   await phone.go('http://127.0.0.1:8000/')
//   await phone.tap(0.5, 0.9)                     // parts of the screen
//   phone.faults                                  // errors in the page's log so far
import { writeFileSync } from 'node:fs'

export const wait = seconds => new Promise(done => setTimeout(done, seconds * 1000))

export async function openPhone(browser, { width = 412, height = 915, density = 2, log = () => {} } = {}) {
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

  const touch = (type, ...places) => call('Input.dispatchTouchEvent',
    { type, touchPoints: places.map(([x, y]) => ({ x: x * width, y: y * height })) })
  return {
    call, faults, lines,
    go: url => call('Page.navigate', { url }),
    run: async script =>
      (await call('Runtime.evaluate', { expression: script, awaitPromise: true, returnByValue: true })).result.value,
    tap: async (x, y) => {
      await touch('touchStart', [x, y])
      await wait(0.15)
      await touch('touchEnd')
    },
    // From one place to the next ones, and lets go at the last.
    drag: async (...places) => {
      await touch('touchStart', places[0])
      for (const place of places.slice(1)) {
        await wait(0.15)
        await touch('touchMove', place)
      }
      await wait(0.15)
      await touch('touchEnd')
    },
    picture: async file => writeFileSync(file, Buffer.from((await call('Page.captureScreenshot')).data, 'base64')),
  }
}
