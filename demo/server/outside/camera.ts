import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { Hono } from 'hono'
import { html } from 'hono/html'
import { WebSocketServer } from 'ws'
import { stamp } from '../../records/random'
import { photo } from '../pictures'
// Four seconds of a drawn crane at work: H.264 in FLV, ten pictures a second.
import film from './camera.flv?url&inline'

const file = Buffer.from(film.slice(film.indexOf(',') + 1), 'base64')
const interval = 100

/** An FLV file is a row of tags. Each has eleven bytes of head, its data, and four bytes that repeat its length. */
const tags: Buffer[] = []
for (let index = 13; index < file.length; index += tags.at(-1)!.length)
  tags.push(file.subarray(index, index + 15 + file.readUIntBE(index + 1, 3)))
const [codec, ...pictures] = tags

/** The film plays in a loop: its pictures are sent again and again, with rising time stamps. */
function picture(count: number): Buffer {
  const tag = Buffer.from(pictures[count % pictures.length]!)
  const time = count * interval
  tag.writeUIntBE(time & 0xffffff, 4, 3)
  tag[7] = time >>> 24
  return tag
}

const sockets = new WebSocketServer({ noServer: true })

export function streamCamera(request: IncomingMessage, socket: Duplex, head: Buffer) {
  if (!request.url?.startsWith('/outside/live/')) return void socket.destroy()
  sockets.handleUpgrade(request, socket, head, (viewer) => {
    let count = 0
    viewer.send(Buffer.concat([file.subarray(0, 13), codec!, ...Array.from({ length: 10 }, () => picture(count++))]))
    const timer = setInterval(() => viewer.send(picture(count++)), interval)
    viewer.on('close', () => clearInterval(timer)).on('error', () => viewer.terminate())
  })
}

const streamAddress = (asked: string, code = '') =>
  `${new URL(asked).origin.replace(/^http/, 'ws')}/outside/live/${encodeURIComponent(code)}?stream=main&format=flv`

/** The video-preview service, and the page of a camera that has one of its own. */
export const cameraService = new Hono()
  .get('/mobilegw/openapi/previewurlsWss', (c) =>
    c.json({ code: '0', data: { url: streamAddress(c.req.url, c.req.query('cameraIndexCode')) } }),
  )
  .get('/camera/:view{[0-9]+}', (c) =>
    c.html(
      html`<!doctype html>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <body style="margin: 0; font: 15px sans-serif; text-align: center">
          <img
            src="data:image/png;base64,${photo(Number(c.req.param('view'))).toString('base64')}"
            alt="现场画面"
            width="100%"
          />
          <p>抓拍时间 ${stamp()}</p>
        </body>`,
    ),
  )
