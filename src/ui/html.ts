import DOMPurify from 'dompurify'

// Rich text is written by other users and shown in the page that holds the session token, so it is sanitised.
const controls = ['style', 'form', 'input', 'button', 'select', 'textarea']
// Links inside these tags aren't passed to the system browser, so their page would replace the client.
const withOwnLinks = ['svg', 'math', 'map', 'area']
const unsafe = [...controls, ...withOwnLinks]

/** Detects real HTML: an end tag, a tag such as <br>, or one with an attribute. Typed text like "<JGJ 59>" isn't. */
const mark = /<\/[a-z][a-z\d]*\s*>|<(br|hr|p|li|div)\s*\/?>|<[a-z][a-z\d]*\s+[a-z-]+=[^<>]*>/i

/** Turns plain text into HTML that keeps its line breaks and every "<". HTML is returned unchanged. */
const marked = (text: string) => (mark.test(text) ? text : text.replaceAll('<', '&lt;').replaceAll('\n', '<br>'))

// The client knows its open popups by the kit's classes, and its buttons that are busy by "data-running". With these, a
// text would hold the back key or all buttons of its screen.
DOMPurify.addHook('uponSanitizeAttribute', (_, attribute) => {
  if (attribute.attrName === 'data-running') attribute.keepAttr = false
  if (attribute.attrName !== 'class') return
  const names = attribute.attrValue.split(/\s+/)
  attribute.attrValue = names.filter((name) => !name.startsWith('van-')).join(' ')
})

/** Sanitises HTML for display. Ids and classes are removed, so that it can't use the client's own styles. */
export const shownHtml = (html: string) =>
  DOMPurify.sanitize(marked(html), { FORBID_TAGS: unsafe, FORBID_ATTR: ['id', 'class'] })

/** Sanitises HTML for the editor. All harmless markup is kept, since the text will be saved again. */
export const editableHtml = (html: string) => DOMPurify.sanitize(marked(html), { FORBID_TAGS: unsafe })

const structure = 'p br div b strong i em u s h1 h2 h3 h4 ul ol li blockquote table thead tbody tr th td a'.split(' ')

/** Sanitises HTML that was pasted from elsewhere, and keeps only its structure. */
export const pastedHtml = (html: string) =>
  DOMPurify.sanitize(html, {
    ALLOWED_TAGS: structure,
    ALLOWED_ATTR: ['href', 'colspan', 'rowspan'],
    ALLOW_DATA_ATTR: false,
  })
