/*
 * Serves a small check-in page that logs its visitor in from the query and then works with the new
 * token. The token and the place travel in data attributes of the body, where the script picks
 * them up. From there the script posts the check-in to the platform and sends messages to the
 * window that embeds the page.
 */
import { Hono } from 'hono'
import { html, raw } from 'hono/html'
import { Refused } from '../../answers'
import { logIn } from '../sessions'

const looks = `
body { margin: 0; padding: 32px 16px; color: #1d2433; font: 15px/1.5 sans-serif; text-align: center }
button { min-height: 44px; padding: 0 20px; border: 1px solid #e6e9ef; border-radius: 10px; background: none; font: inherit }
#punch { width: 150px; height: 150px; margin: 24px; border-radius: 50%; background: #1f5fe0; color: #fff; font-size: 24px }
#said { min-height: 1.5em; color: #0d734c }`

/**
 * Browsers expose elements with an id as globals, so `punch`, `said`, `statistics` and `report`
 * must match the ids in the body. The script stands after the buttons because it binds them at
 * once.
 */
const script = `
const { token, place } = document.body.dataset
const tell = (entry) => parent.postMessage([entry], '*')
tell({ token })
statistics.onclick = () => tell({ open: 'pageC/Attendance/Statistics?token=' + token })
report.onclick = () => tell({ open: 'pageC/Attendance/report' })
punch.onclick = async () => {
  const body = JSON.stringify({ aRemark: '项目部（' + place + '）' })
  const response = await fetch('/pm/OA/Attendance/createOrUpdateAttendance', { method: 'POST', headers: { token }, body })
  said.textContent = (await response.json()).message
}`

const head = html`<!doctype html>
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width, initial-scale=1" />
  <style>
    ${raw(looks)}
  </style>`

/** A plain check-in page. It logs its visitor in with the encrypted password, and hands the new token to the client. */
export const checkInPage = new Hono().get('/Attendance/Index', (c) => {
  const { _o, _d, _c = '' } = c.req.query()
  // Cuts longer decimals to five digits without rounding: 118.6280279 becomes 118.62802.
  const place = _c.replace(/(\.\d{5})\d+/g, '$1')
  // Each load makes a new token, and a cached page would bring back an old one.
  c.header('Cache-Control', 'no-store')
  try {
    const { token, user } = logIn(_o, _d)
    return c.html(
      html`${head}
        <body data-token="${token}" data-place="${place}">
          <h2>${user.name}</h2>
          <p>当前位置：${place}</p>
          <button id="punch">打卡</button>
          <p id="said" role="status"></p>
          <button id="statistics">考勤统计</button> <button id="report">考勤月报</button>
          ${raw(`<script>${script}</script>`)}
        </body>`,
    )
  } catch (error) {
    // Only a refused login becomes a message on the page. Other errors go on to the server.
    if (!(error instanceof Refused)) throw error
    return c.html(
      html`${head}
        <p>${error.message}</p>`,
    )
  }
})
