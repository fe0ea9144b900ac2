import { readdirSync, readFileSync, statSync } from 'node:fs'
import { join, sep } from 'node:path'
import { gzipSync } from 'node:zlib'
import { Hono } from 'hono'
import { getMimeType } from 'hono/utils/mime'

interface Page {
  body: Uint8Array<ArrayBuffer>
  packed?: Uint8Array<ArrayBuffer>
  type: string
}

const text = /^text|javascript|json|svg|wasm/

/**
 * Serves a built client. Each file is read and compressed once. Browsers may cache `/assets/` for good, since a file's
 * name there changes with its content.
 */
export function clientFrom(folder: string) {
  const names = new Set(
    readdirSync(folder, { recursive: true, encoding: 'utf8' }).flatMap((name) =>
      statSync(join(folder, name)).isFile() ? `/${name.split(sep).join('/')}` : [],
    ),
  )
  const pages = new Map<string, Page>()

  function read(name: string): Page {
    const body = new Uint8Array(readFileSync(join(folder, name)))
    const type = getMimeType(name) ?? 'application/octet-stream'
    return { body, type, packed: text.test(type) ? new Uint8Array(gzipSync(body)) : undefined }
  }

  const client = new Hono()
  client.get('*', (c) => {
    const name = c.req.path === '/' ? '/index.html' : c.req.path
    if (!names.has(name)) return c.notFound()
    const page = pages.get(name) ?? read(name)
    pages.set(name, page)
    c.header('Content-Type', page.type)
    c.header('Cache-Control', name.startsWith('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache')
    if (!page.packed) return c.body(page.body)
    c.header('Vary', 'Accept-Encoding')
    if (!/\bgzip\b/.test(c.req.header('Accept-Encoding') ?? '')) return c.body(page.body)
    c.header('Content-Encoding', 'gzip')
    return c.body(page.packed)
  })
  return client
}
