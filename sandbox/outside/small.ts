import {Hono} from 'hono'

/** Metrics, feature gates and geolocation: services that answer one thing each. */
export function smallServices() {
  const app = new Hono()
  app.post('/t', async c => {
    const body = await c.req.json().catch(() => undefined)
    return Array.isArray(body?.events) ? c.json({}) : c.text('events must be a list', 400)
  })
  app.get('/gates', c => c.json({}))
  app.get('/geolocation', c => c.json({countryCode: 'MA', regionCode: 'RK'}))
  return app
}
