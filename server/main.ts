import { Hono } from 'hono'

export const app = new Hono()

app.all('/api/*', (c) => c.json({ code: 0, msg: '', data: null }))
app.all('/acc/*', (c) => c.json({ code: 0, msg: '', data: null }))
