interface Article {
  /** Texts as HTML. */
  title: string;
  heading?: string;
  /** The line below the heading. */
  note: string;
  /** Below the app's pictures. */
  picture: string;
  body: string;
}

/** Something to read in one of the app's web views. */
export const articlePage = ({ title, heading = title, note, picture, body }: Article) => `<!doctype html>
<html lang="zh-CN">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>${title}</title>
    <link rel="stylesheet" href="/static/page.css" />
  </head>
  <body>
    <h1>${heading}</h1>
    <p class="note">${note}</p>
    <img class="wide" src="/pictures/app-image/${picture}" alt="" />
    ${body}
  </body>
</html>`;
