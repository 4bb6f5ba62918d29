import {Hono} from 'hono'
import {html} from 'hono/html'
import {endAgeCheck} from '../appview/age'
import type {World} from '../world/world'

const page = (title: string, body: unknown) => html`<!doctype html>
  <meta name="viewport" content="width=device-width" />
  <title>${title}</title>
  <body style="font: 18px system-ui; max-width: 20em; margin: 20vh auto; padding: 0 1em">
    <h1>${title}</h1>
    ${body}
  </body>`

/** The company that checks ages: its pages, and the check itself, which takes people at their word. */
export function ageCheck(world: World) {
  const app = new Hono()
  app.get('/en-US', c =>
    c.html(page('Age checks', 'We tell the network whether you are an adult.')),
  )
  app.get('/en-US/terms-of-use', c => c.html(page('Terms of use', 'Tell the truth.')))
  app.get('/en-US/privacy-policy', c => c.html(page('Privacy policy', 'We keep nothing.')))

  app.get('/of/:did', c => {
    const answers = html`<form method="post">
      <button name="answer" value="adult">I am 18 or older</button>
      <button name="answer" value="minor">I am younger</button>
    </form>`
    return c.html(page('How old are you?', answers))
  })
  app.post('/of/:did', async c => {
    const did = c.req.param('did')
    const isAdult = (await c.req.parseBody()).answer === 'adult'
    endAgeCheck(world, did, isAdult)
    const fields = new URLSearchParams({result: isAdult ? 'success' : 'failure', actorDid: did})
    return c.redirect(`/app/intent/age-assurance?${fields}`, 303)
  })
  return app
}
